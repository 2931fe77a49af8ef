/*
 * Gives a script its commands for the program as a whole: the ScriptRunner advances the step
 * routine of a line until it ends and only then takes the next line, so waits and pictures hold
 * the script up, while close and quit act at once.
 */
using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>What a script does with the program itself: wait, resize, take a picture, end, or close its window as a person does.</summary>
public sealed class ProgramCommands(World world, SdlWindow window, Action quit)
{
    public void AddTo(ScriptRunner runner)
    {
        runner.Add("wait", line => Wait(line.Value(0)));
        // The cast cuts off fractions: "frames 2.9" lasts two frames, and zero or less none.
        runner.Add("frames", line => Frames((int)line.Value(0)));
        runner.Add("size", Resize);
        // Taking the rest of the line, not one word, lets a file name contain blanks.
        runner.Add("shot", line => Shoot(line.Rest.Trim(), withInterface: true));
        runner.Add("bodyshot", line => Shoot(line.Rest.Trim(), withInterface: false));
        runner.Add("close", _ => window.IsClosed = true);
        runner.Add("quit", _ => quit());
    }

    private static IEnumerator<Step?> Wait(float seconds)
    {
        yield return Step.Seconds(seconds);
    }

    private static IEnumerator<Step?> Frames(int count)
    {
        for (var i = 0; i < count; i++) yield return null;
    }

    private IEnumerator<Step?> Resize(ScriptLine line)
    {
        if (!DesktopOptions.TryParseSize(line.Word(0), out var width, out var height)) throw new ScriptError($"'{line.Word(0)}' is no size");
        // The next line of the script starts only after two more frames, not in the one that
        // resizes.
        window.Resize(width, height);
        yield return null;
        yield return null;
    }

    private IEnumerator<Step?> Shoot(string path, bool withInterface)
    {
        if (path.Length == 0) throw new ScriptError("'shot' wants a file name");
        yield return Step.EndOfFrame;
        var picture = world.Screen.Read(withInterface).ToPng();
        SafeFile.Write(path, writer => writer.Write(picture));
    }
}
