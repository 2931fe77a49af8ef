/*
 * Runs actions after a delay as routines of the scene manager; starting a named timer stops the
 * earlier one of that name.
 */
namespace Osmer.Viewer.Scene;

public partial class SceneManagement
{
    private readonly Dictionary<string, Routine> timers = [];

    /// <summary>Runs the action in the next frame.</summary>
    public void AddSystemTask(Action action) => StartTimer("", 0, action);

    private void StartTimer(string name, float seconds, Action action)
    {
        StopTimer(name);
        var routine = World.Routines.Start(this, Wait(seconds, action));
        // An empty name is never stored, so tasks from AddSystemTask run side by side and can't
        // stop one another.
        if (name.Length > 0) timers[name] = routine;
    }

    private void StopTimer(string name)
    {
        if (timers.Remove(name, out var timer)) timer.Stop();
    }

    private void AskHostToLeave()
    {
    }

    private static IEnumerator<Step?> Wait(float seconds, Action action)
    {
        yield return Step.Seconds(seconds);
        action();
    }
}
