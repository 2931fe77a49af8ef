using System.Globalization;

namespace Osmer.Motion;

/// <summary>The angle of a joint between two key points of an exercise for the pelvic floor.</summary>
public sealed record AngleReadout(float angleStartTimer, float angleStartNum, float angleEndTimer, float angleEndNum)
{
    private const float FrameRate = 24, FramesOfRest = 10;

    /// <summary>Each key point is a frame, "#" and an angle; without both there is no readout.</summary>
    public static AngleReadout? Of(string start, string end) =>
        (Read(start), Read(end)) is ({ } from, { } to) ? new(from.Time, from.Angle, to.Time, to.Angle) : null;

    /// <summary>Degrees at a value of the slider; none outside the key points.</summary>
    public float? At(float value, float endtime)
    {
        float s = (angleStartTimer - PelvicRecoverTimelineCtrl.initTime) / endtime, e = (angleEndTimer - PelvicRecoverTimelineCtrl.initTime) / endtime;
        if (s == e || value < MathF.Min(s, e) || value > MathF.Max(s, e)) return null;
        return s > e
            ? (int)(angleStartNum - (value - e) * ((angleStartNum - angleEndNum) / (s - e))) - 1 - angleEndNum
            : angleStartNum + (int)((value - s) * ((angleEndNum - angleStartNum) / (e - s))) + 1;
    }

    private static (float Time, float Angle)? Read(string text) =>
        text.Split('#') is [var frame, var angle]
            && float.TryParse(frame, CultureInfo.InvariantCulture, out var at)
            && float.TryParse(angle, CultureInfo.InvariantCulture, out var degrees)
            ? ((at + FramesOfRest) / FrameRate, degrees)
            : null;
}
