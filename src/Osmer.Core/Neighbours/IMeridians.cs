namespace Osmer.Core;

/// <summary>The module that lays meridians over a view without a scene, as the buttons of that view drive it.</summary>
public interface IMeridians
{
    bool IsRunning => false;

    /// <summary>Starts it, or starts it anew.</summary>
    void ResetRm()
    {
    }

    void ExitKWTM()
    {
    }

    /// <summary>The view's home button, while the module runs.</summary>
    void ClickHome()
    {
    }
}
