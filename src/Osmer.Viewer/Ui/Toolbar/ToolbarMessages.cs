namespace Osmer.Viewer.Ui;

/// <summary>Tells the host, and a lesson that is being recorded, what was done on the toolbar.</summary>
internal static class ToolbarMessages
{
    public static void Send(string name)
    {
        EngineLog.Write(name);
        VexaMessageManager.Instance?.SendMessageToRn(name);
    }

    /// <summary>Whether a lesson is being recorded and has taken the step.</summary>
    public static bool Record(ActionType type, string? active = null)
    {
        var recorder = ViewerContext.Current.Neighbours.Recorder;
        if (!recorder.Active) return false;
        recorder.RecordCommand(new RecordItem { type = type, active = active });
        return true;
    }
}
