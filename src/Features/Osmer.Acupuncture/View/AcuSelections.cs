namespace Osmer.Acupuncture;

/// <summary>Carries out and takes back the entries of the selection's history that are about lines, points and markers.</summary>
internal static class AcuSelections
{
    /// <summary>A line's entry is its index, and behind a colon from which state to which it went.</summary>
    private const string WasHidden = "Hide#Select", WasShown = "Show#Select", WasSelected = "Select#Hide";

    /// <summary>What a click on the entry of a line does: it selects the line, and takes a selected one away.</summary>
    public static OsmerSelectInformation NextStepOf(int line, JLState state) => state == JLState.Blue
        ? new(OsmerSelectType.None, $"{line}:{WasSelected}")
        : new(OsmerSelectType.ACULine, $"{line}:{(state == JLState.Black ? WasHidden : WasShown)}");

    extension(ACUModelView view)
    {
        public void SelectOwn(OsmerSelectInformation entry)
        {
            if (entry.ObjectData is not string data) return;
            switch (entry.SelectType)
            {
                case OsmerSelectType.ACULine or OsmerSelectType.None:
                    SetLine(view, data, change => change switch { "" or WasHidden or WasShown => ACUStatus.Selelct, WasSelected => ACUStatus.Hide, _ => null });
                    break;
                case OsmerSelectType.ACUPoint or OsmerSelectType.ACUPointFoucs:
                    view.LineManager.SetACUPointStatus(data, ACUStatus.Selelct, CameraFoucs: entry.SelectType == OsmerSelectType.ACUPointFoucs);
                    // Upright, its text opens over the body.
                    if (!UIManager.IsHorizontal && view.LineManager.GetACUPointInfo(data) is { Centre: var sphere }) RoomFit.KeepInSight(sphere);
                    view.Tell(FunctionID.AcuBottomMenu, SceneMessageCMD.AcuQiuSelect, data);
                    break;
                case OsmerSelectType.GDFC or OsmerSelectType.BJD:
                    MarkersOf(view, entry)?.Select(data);
                    break;
            }
        }

        /// <summary>False for an entry about parts of the body.</summary>
        public bool UnSelectOwn(OsmerSelectInformation entry, bool force)
        {
            var data = entry.ObjectData as string ?? "";
            switch (entry.SelectType)
            {
                case OsmerSelectType.ACULine:
                    SetLine(view, data, change => change switch
                    {
                        "" or WasShown => ACUStatus.Show,
                        WasHidden => force ? ACUStatus.Hide : ACUStatus.Show,
                        WasSelected => force ? ACUStatus.Selelct : ACUStatus.Hide,
                        _ => null,
                    });
                    return true;
                case OsmerSelectType.ACUPoint or OsmerSelectType.ACUPointFoucs:
                    view.LineManager.SetACUPointStatus(data, ACUStatus.Show);
                    return true;
                case OsmerSelectType.GDFC or OsmerSelectType.BJD:
                    MarkersOf(view, entry)?.UnSelect(data);
                    return true;
                default:
                    return false;
            }
        }
    }

    private static MarkerManager? MarkersOf(ACUModelView view, OsmerSelectInformation entry) => entry.SelectType == OsmerSelectType.GDFC ? view.GDManager : view.BJDManager;

    private static void SetLine(ACUModelView view, string data, Func<string, ACUStatus?> statusFor)
    {
        var pieces = data.Split(':');
        if (int.TryParse(pieces[0], out var index) && statusFor(pieces.ElementAtOrDefault(1) ?? "") is { } status) view.LineManager.SetLine(index, status);
    }
}
