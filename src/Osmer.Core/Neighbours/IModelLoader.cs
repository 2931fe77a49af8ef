namespace Osmer.Core;

/// <summary>The load scheduler, as far as the core asks it.</summary>
public interface IModelLoader
{
    /// <summary>It has something to load.</summary>
    bool isBusy() => false;

    /// <summary>The view in front has come without some of its files.</summary>
    bool LacksFiles => false;

    /// <summary>The start-up loads are done.</summary>
    bool getLoadReady() => false;

    /// <summary>It must not be disturbed: a view that is asked for now has to wait.</summary>
    bool IsNeedWaitToloadAPP() => false;

    /// <summary>Gives those a turn who wait for the loader; needed after a view that was asked for and loads nothing.</summary>
    void RunWaiting()
    {
    }

    /// <summary>Ends every load.</summary>
    void StopAll()
    {
    }

    /// <summary>Gives up what a feature loaded besides the view.</summary>
    void UnloadSecondAssets(string name)
    {
    }

    void CancelDownload()
    {
    }

    /// <summary>Looks at one more loaded asset and unloads it when no view has used it for a while.</summary>
    void checkLoadedBlueformandUnload()
    {
    }
}
