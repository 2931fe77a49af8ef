using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>Hands what the pens do to a lesson that is being recorded.</summary>
public static class PenRecords
{
    public static void Add(ActionType type, Vector3? position = null, Vector3? delta = null, string? touchDelta = null)
    {
        if (ViewerContext.Current.Neighbours.Recorder is { Active: true } recorder)
            recorder.RecordCommand(new RecordItem { type = type, pos = Text(position), deltaPos = Text(delta), touchDelta = touchDelta });
    }

    private static string? Text(Vector3? value) => value is { } known ? PublicTools.Vector32Str(known.X, known.Y, known.Z, "f6") : null;
}
