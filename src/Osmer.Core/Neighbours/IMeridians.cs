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

    /// <summary>Shows what was chosen at another time, as soon as the lines have come, but no inner course yet.</summary>
    /// <param name="movesBody">The body goes where the choice had taken it.</param>
    IEnumerable<Step?> Show(MeridianChoice choice, bool movesBody) => [];

    /// <summary>Goes on with the inner course of the selected line. The parts of the view stand already as they do beside it.</summary>
    IEnumerable<Step?> ShowCourse(CourseChoice before) => [];

    void ExitKWTM()
    {
    }

    /// <summary>The view's home button, while the module runs.</summary>
    void ClickHome()
    {
    }
}
