using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>Lets a script keep the picture of the body under a name, and look later whether it is the same again.</summary>
public sealed class PictureCommands(World world)
{
    /// <summary>Steps of 256 that nobody tells apart.</summary>
    private const int SameColour = 28;

    /// <summary>Edges may be drawn a little otherwise: one pixel of so many.</summary>
    private const int PixelsOfOneOther = 2000;

    private readonly Dictionary<string, Picture> kept = [];

    public void AddTo(ScriptRunner runner)
    {
        runner.Add("keep", Keep);
        runner.Add("same", Compare);
    }

    private IEnumerator<Step?> Keep(ScriptLine line)
    {
        yield return Step.EndOfFrame;
        kept[line.Word(0)] = world.Screen.Read(withOverlays: false);
    }

    private IEnumerator<Step?> Compare(ScriptLine line)
    {
        if (!kept.TryGetValue(line.Word(0), out var before)) throw new ScriptError($"no picture was kept as '{line.Word(0)}'");
        yield return Step.EndOfFrame;
        var now = world.Screen.Read(withOverlays: false);
        if ((now.Width, now.Height) != (before.Width, before.Height)) throw new ScriptError("the window has another size");
        var others = 0;
        for (var pixel = 0; pixel < now.Pixels.Length; pixel += 4)
            if (IsOther(pixel) || IsOther(pixel + 1) || IsOther(pixel + 2)) others++;
        if (others > now.Pixels.Length / 4 / PixelsOfOneOther) throw new ScriptError($"{others} pixels have other colours");

        bool IsOther(int place) => Math.Abs(now.Pixels[place] - before.Pixels[place]) > SameColour;
    }
}
