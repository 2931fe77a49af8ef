using System.Globalization;

namespace Osmer.Core;

/// <summary>Lets in the numbers that a host sends as text: one that can't be used is logged, and whoever asked keeps the former value.</summary>
public static class HostNumber
{
    /// <summary>The number, when it is one and lies within the limits.</summary>
    public static float? Read(ReactMessage.SceneReactMessage command, string text, float least = float.MinValue, float most = float.MaxValue)
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most) return number;
        EngineLog.Error($"The host's command {command} can't use '{text}' as a number; nothing changes.");
        return null;
    }
}
