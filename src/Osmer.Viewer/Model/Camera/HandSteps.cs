/*
 * Passes a movement on as text in a record item, and does nothing unless the current context has
 * an active recorder.
 */
using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Hands a movement of the hand to a lesson that is being recorded.</summary>
public static class HandSteps
{
    public static void Add(ActionType type, Vector3? position = null, Vector3? delta = null, string? touchDelta = null, bool? larger = null)
    {
        if (ViewerContext.Current.Neighbours.Recorder is { Active: true } recorder)
            recorder.RecordCommand(new RecordItem { type = type, pos = Text(position), deltaPos = Text(delta), touchDelta = touchDelta, larger = larger?.ToString() });
    }

    /// <summary>
    /// A missing vector stays null instead of becoming zeros.
    /// </summary>
    public static string? Text(Vector3? value) => value is { } known ? PublicTools.Vector32Str(known.X, known.Y, known.Z, "f6") : null;

    /// <summary>
    /// Invariant, so 1.5 keeps its point in every system language.
    /// </summary>
    public static string Text(float value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
