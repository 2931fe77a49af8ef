namespace Osmer.Core;

/// <summary>The module that lays meridians over a view without a scene, as the buttons of that view drive it.</summary>
public interface IMeridians
{
    bool IsRunning => false;

    /// <summary>None while it doesn't run.</summary>
    MeridianChoice? Choice => null;

    /// <summary>Starts it, or starts it anew.</summary>
    void ResetRm()
    {
    }

    /// <summary>Shows what was chosen at another time, as soon as the lines have come.</summary>
    IEnumerable<Step?> Show(MeridianChoice choice) => [];

    void ExitKWTM()
    {
    }

    /// <summary>The view's home button, while the module runs.</summary>
    void ClickHome()
    {
    }
}
