using System.Globalization;

namespace Osmer.Motion;

/// <summary>What an animation's progress message says: how far it is, the name of the stage or of the measured motion, and the value of that.</summary>
public readonly record struct MotionProgress(float Share, string Name, string Value)
{
    public static MotionProgress Parse(string text)
    {
        var pieces = text.Split('#');
        var share = float.TryParse(pieces[0], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
        return new(share, pieces.ElementAtOrDefault(1) ?? "", pieces.ElementAtOrDefault(2) ?? "");
    }
}
