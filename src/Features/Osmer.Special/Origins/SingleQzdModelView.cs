/*
 * Holds four switches (muscle hidden, lines on, origin shown, insertion shown) and applies them to
 * the models. Messages from the panel change one switch each; Show sets all four at once.
 * PostLoadProcess and Reset apply the present switches again through ShowChoice, so the view keeps
 * agreeing with the panel. Each end is a Point with its bones, lines and camera, and ShowLines and
 * TurnTo work from these.
 */
using System.Numerics;
using Osmer.Viewer.Marks;

namespace Osmer.Special;

/// <summary>One muscle, see-through, on its bones; a line frames its origin or its insertion, and the camera turns to it.</summary>
public sealed class SingleQzdModelView : AnatomyModelView, IMarkSubject
{
    /// <summary>
    /// The names that are hidden or made see-through together: the given muscles and the row's
    /// heads and tendons, without duplicates. With muscles "A", models "A,T,F" and origin "F" it
    /// holds A and T, if T is no bone.
    /// </summary>
    private readonly string[] musclesArr;
    private readonly Point start, stop;
    /// <summary>
    /// These first values, with the origin shown, must match the buttons that the panel selects
    /// when it opens.
    /// </summary>
    private bool isKuangXian = true, isMuscleHidden;
    private List<string> oldSelectModelList = [];

    public SingleQzdModelView(BaseOsmerScene scene, Vector3 location, AnatomyModelView? parent, string submodellist, string sceneType, veva_rgb? info, string muscles)
        : base(scene, location, parent, submodellist, sceneType, FunctionID.ModelView_Anatomy, 0, 0, 0, 0)
    {
        // Keeps the null of a missing row, by which ShowChoice leaves the camera alone. The empty
        // row below only spares the constructor null checks.
        curQzdInfo = info;
        info ??= new veva_rgb();
        musclesArr = [.. muscles.Split(',').Union(OriginParts.FleshIn(info.load_model_list, info.start_model, info.stop_model))];
        start = new Point(info.start_model, info.start_highlight_model, info.start_camera_params) { IsShown = true };
        stop = new Point(info.stop_model, info.stop_highlight_model, info.stop_camera_params);
    }

    /// <summary>Opened from a mark, which is then the shown one. It is for marks that keep one muscle.</summary>
    public SingleQzdModelView(
        BaseOsmerScene scene, Vector3 location, AnatomyModelView? parent, string submodellist, string sceneType, veva_rgb? info, string muscles, MarkerEntity marker)
        : this(scene, location, parent, submodellist, sceneType, info, muscles) => currentShowMarker = marker;

    public veva_rgb? curQzdInfo { get; }

    string IMarkSubject.SubjectName => curQzdInfo?.mod_name ?? "";

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        ShowChoice();
    }

    public override void Reset()
    {
        base.Reset();
        // Runs after the base's reset, which would otherwise have the last word on the models. The
        // switches themselves are not reset.
        ShowChoice();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // The base handles the message first, so the changes below are laid over its own.
        base.ReceiveMessage(source, cmd, para);
        switch (cmd, para)
        {
            case (SceneMessageCMD.ModelClick, string name):
                ChangeSelect([name]);
                break;
            case (SceneMessageCMD.CancelSelect, _):
                ChangeSelect([]);
                break;
            case (SceneMessageCMD.SingleQzdMuscleHide, bool hide):
                MuscleHideBtn(hide);
                break;
            case (SceneMessageCMD.SingleQzdKuangVisible, bool show):
                KuangXianVisibleBtn(show);
                break;
            case (SceneMessageCMD.SingleQzdStartPointVisible, bool show):
                StartPointSwitchBtn(show);
                break;
            case (SceneMessageCMD.SingleQzdStopPointVisible, bool show):
                StopPointSwitchBtn(show);
                break;
        }
    }

    /// <summary>A muscle that was lit turns see-through again.</summary>
    public void ChangeSelect(List<string> list)
    {
        // The order matters. BecomeNormal would leave a lit muscle solid, so MuscleHideBtn then
        // makes it glass or hidden again, and the new parts are lit last. The given list itself is
        // kept, not a copy.
        ApplyModels(oldSelectModelList, part => part.BecomeNormal());
        MuscleHideBtn(isMuscleHidden);
        ApplyModels(oldSelectModelList = list, part => part.BecomeHight());
    }

    /// <summary>Shows what was chosen at another time.</summary>
    internal void Show(OriginChoice choice, bool movesBody)
    {
        // Compared before the next line overwrites the old values. The camera turns only if an end
        // has changed, not for the muscle or the lines alone.
        var turns = movesBody && (choice.HasOrigin, choice.HasInsertion) != (start.IsShown, stop.IsShown);
        (isMuscleHidden, isKuangXian, start.IsShown, stop.IsShown) = (choice.IsMuscleHidden, choice.HasLines, choice.HasOrigin, choice.HasInsertion);
        // Selecting the same parts again applies the new muscle switch and keeps them lit.
        ChangeSelect(oldSelectModelList);
        ShowLines();
        if (turns && (start.IsShown || stop.IsShown)) TurnTo(stop.IsShown ? stop : start);
    }

    public void MuscleHideBtn(bool hide)
    {
        // Remembered because ChangeSelect and ShowChoice apply it again later.
        isMuscleHidden = hide;
        if (hide) ApplyModels(musclesArr, ModelOperaType.Hide);
        else ApplyModels(musclesArr, muscle => muscle.BecomeGlass());
    }

    public void KuangXianVisibleBtn(bool show)
    {
        isKuangXian = show;
        ShowLines();
    }

    public void StartPointSwitchBtn(bool show) => Switch(start, show);

    public void StopPointSwitchBtn(bool show)
    {
        Switch(stop, show);
        // Turning the origin off moves no camera, so the view stays on the insertion just shown.
        if (start.IsShown) Switch(start, false);
    }

    /// <summary>Shows what the panel's buttons say.</summary>
    private void ShowChoice()
    {
        MuscleHideBtn(isMuscleHidden);
        ShowLines();
        if (curQzdInfo is null) return;
        // The muscle's own pose comes first; if the chosen end has no bones, TurnTo does nothing
        // and this pose remains.
        ShowPose(curQzdInfo.camera_params);
        // A shown insertion wins. If neither is shown, the origin is taken, or the insertion when
        // the row names no origin bones.
        TurnTo(stop.IsShown || !start.Exists ? stop : start);
    }

    private void Switch(Point point, bool show)
    {
        // Set before ShowLines, which reads it. Switching off also puts the end's bones back to
        // normal, while switching on turns the camera.
        point.IsShown = show;
        ShowLines();
        if (show) TurnTo(point);
        else ApplyModels(point.Bones.Split(','), bone => bone.BecomeNormal());
    }

    private void TurnTo(Point point)
    {
        if (!point.Exists) return;
        ShowPose(point.Camera);
        // Only the first line model counts: of "L1,L2", L1 is kept in sight.
        if (GetModelByName(point.Lines.Split(',')[0]) is { } line) RoomFit.KeepInSight(line.Entity);
    }

    private void ShowLines()
    {
        // Goes over both ends each time, so it hides lines as well as showing them. With the line
        // switch on and only the origin shown, the origin's lines appear and the insertion's go.
        foreach (var point in new[] { start, stop }) SetModelsVisible(point.Lines.Split(','), isKuangXian && point is { Exists: true, IsShown: true });
    }

    /// <summary>One end of the muscle.</summary>
    private sealed record Point(string Bones, string Lines, string Camera)
    {
        public bool IsShown { get; set; }

        /// <summary>
        /// Blank or white-space bones mean that the row has no such end.
        /// </summary>
        public bool Exists => !string.IsNullOrWhiteSpace(Bones);
    }
}
