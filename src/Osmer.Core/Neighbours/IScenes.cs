namespace Osmer.Core;

/// <summary>The scene manager, as far as the core drives and asks it.</summary>
public interface IScenes
{
    /// <summary>The scene on top is showing something that moves by itself.</summary>
    bool IsPlaying => false;

    /// <summary>The type of the sub-scene that is open, or else of the view without a scene in front; or nothing.</summary>
    string? SubSceneType => null;

    /// <summary>The name of the scene on top, or nothing.</summary>
    string? CurrentSceneNoun => null;

    void EnterInit()
    {
    }

    void EnterIdle()
    {
    }

    /// <summary>Creates the empty scene that lies below all others.</summary>
    void OpenBaseScene(string noun)
    {
    }

    /// <summary>Leaves the views of the older kind when the person goes home.</summary>
    void ExitOldSceneOnHomeBack()
    {
    }
}
