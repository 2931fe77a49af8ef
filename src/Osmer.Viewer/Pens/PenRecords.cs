using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Pens;

/// <summary>Hands what the pens do to a lesson that is being recorded.</summary>
public static class PenRecords
{
    private static ITeachingRecorder Recorder => ViewerContext.Current.Neighbours.Recorder;

    public static void Begin(PenMode pen, Vector3 position, PenTip? tip)
    {
        if (!Recorder.Active) return;
        Recorder.RecordCommand(new RecordItem
        {
            type = pen == PenMode.LightPen ? ActionType.LightPenBeginDraw : ActionType.PrintBeginDraw,
            pos = HandSteps.Text(position),
            colour = tip?.ColorIndex.ToString(),
            width = tip?.thicknessIndex.ToString(),
            onBody = pen == PenMode.ThreeDimensionPen ? "1" : null,
        });
    }

    /// <summary>Strokes are undone, redone or cleared. The format has no step for that, so it rides on one that others pass over.</summary>
    public static void Change(SceneMessageCMD command, bool isOnBody = false)
    {
        if (Recorder.Active) Recorder.RecordCommand(new RecordItem { type = ActionType.OpenPen, command = $"{command}", onBody = isOnBody ? "1" : null });
    }
}
