using System.Numerics;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>Pins labels on the body, or shows those of a mark and lets them be changed.</summary>
public sealed class LabelFunction : BaseModelFunction, IDrawnOnBody
{
    private const int MaxMarkCount = 30;
    private const int TooManyText = 3700;

    private readonly LabelChoice choice;
    private readonly LabelGestures gestures;
    private LabelPanel? panel;
    private bool hasStarted;

    /// <summary>What the shown mark holds, as long as nobody changes it.</summary>
    private string stored = "";

    public LabelFunction(AnatomyModelView mv, FunctionID fid, bool defaultEventActive, LabelMode labelMode, MarkerEntity? markerEntity, PPTRkeyMode pptRkeyMode)
        : base(mv, fid, defaultEventActive)
    {
        (AnatomyModelView, CurrentLabelMode, CurrentShowMarker, PptRkeyMode) = (mv, labelMode, markerEntity, pptRkeyMode);
        Views = new MarkViews(mv);
        choice = new LabelChoice(this, mv);
        gestures = new LabelGestures(IndexNo, OnPress, OnTap, OnMove);
    }

    public AnatomyModelView AnatomyModelView { get; }
    public LabelMode CurrentLabelMode { get; private set; }

    public bool HasUnsavedLabels => CurrentLabelMode != LabelMode.ShowLabelMode && Views.MarkCount > 0 && Views.Content != stored;
    public MarkerEntity? CurrentShowMarker { get; }
    public PPTRkeyMode PptRkeyMode { get; }
    public MarkViews Views { get; }
    public MarkLabelItem? CurrentMarkLabelItem => choice.Current;

    /// <summary>The label of the mark that is chosen when it opens, by its place in the list of all labels.</summary>
    public int? FirstChosen { get; init; }

    /// <summary>Where the chosen label stands in that list.</summary>
    public int? ChosenPlace => CurrentMarkLabelItem is { } label ? Views.Labels.ToList().IndexOf(label) : null;

    /// <summary>The landscape layout; the other has balls only, and the host shows the texts.</summary>
    public bool IsH => panel is not null;

    /// <summary>New labels go to the left column.</summary>
    public bool IsLeft { get; set; } = true;

    /// <summary>While labels are edited: hands move the body instead of pinning.</summary>
    public bool IsShiJiao { get; private set; }

    private bool IsPinning => IsH && CurrentLabelMode != LabelMode.ShowLabelMode && !IsShiJiao;
    private Entity MarkPointManager => ModelView.ModelOperatorHandle!.MarkPointManager;

    public override void Init() { }

    public override void UiInstance(bool isHorizontal)
    {
        if (isHorizontal) panel = new LabelPanel(this);
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();

        // A pose may shift the parts within the body; the balls go with the parts.
        MarkPointManager.SetParent(ModelView.ModelOperatorHandle!.modelParent);
        ViewerContext.Current.World.Screen.Resized += Views.Refresh;
        MarkPointManager.AddComponent(new LineKeeper(Views));
        EnterMode();
    }

    public override void EventRegister(bool enable, bool changeActive) => gestures.Listen(enable);

    public override void UiDisplay(bool visible) => panel?.Display(visible);

    public override void UiDispose()
    {
        ViewerContext.Current.World.Screen.Resized -= Views.Refresh;
        // A lesson may have them outside the panel.
        panel?.Dispose();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.IntoEditLabelMode or SceneMessageCMD.IntoShowLabel or SceneMessageCMD.IntoMarkerEdit:
                UiDisplay(true);
                EnterMode();
                break;
            case SceneMessageCMD.RnHighMarkPoint when para is string mvlId:
                RnHighMarkPoint(mvlId);
                break;
            case SceneMessageCMD.CancelSelect:
                choice.Release();
                break;
            case SceneMessageCMD.IsOpenAR when para is bool isAR:
                panel?.EditUi.CanSave = !isAR;
                break;
        }
    }

    void IDrawnOnBody.DrawOn(Picture picture) => panel?.DrawLabelsOn(picture);

    public void RnHighMarkPoint(string mvlId)
    {
        if (Views.Labels.FirstOrDefault(label => label.mvlId == mvlId) is { } found) choice.Choose(found);
        else osmer_log.osmer_write_log("当前id找不见===" + mvlId);
    }

    /// <summary>Shows the labels of a lesson's snapshot. The body already stands as it stood then.</summary>
    /// <param name="mark">Holds them all.</param>
    /// <param name="lined">Those that had a line, by their places in the list of all labels.</param>
    /// <param name="chosen">The place of the chosen one, if there was one.</param>
    /// <param name="isOpen">That one showed its description.</param>
    internal void ShowAsKept(MarkerEntity mark, int[] lined, int? chosen, bool isOpen)
    {
        choice.Release();
        Views.Clear();
        TakeViews(mark);
        foreach (var (place, label) in Views.Labels.Index())
        {
            label.HasLine = IsH && lined.Contains(place);
            if (place == chosen) choice.Take(label, isOpen);
        }
    }

    internal void StandAlone(bool isAlone) => panel?.StandAlone(isAlone);

    /// <summary>Goes on from a shown mark as with new labels.</summary>
    public void IntoEditLabelModeByShow()
    {
        choice.Release();
        CurrentLabelMode = LabelMode.MarkerEditMode;
        (GetScene() as LabelOsmerScene)?.BeginWork();
        foreach (var label in Views.Labels) label.currentLabelType = LabelType.EditLabelTypeFour;
        foreach (var view in Views.allMarkViews) view.SplitList();
        stored = Views.Content;
        SetShiJiao(false);
        panel?.ShowMode();
    }

    /// <summary>Lets hands move the body; when that ends in another pose, a new view begins.</summary>
    public void SetShiJiao(bool isOn)
    {
        IsShiJiao = isOn;
        AnatomyModelView.SetModelOperator(isOn);
        if (!isOn) Views.JudgeAndCreateNewMarkView();
    }

    public void CreateNewMark(RayHit rayInfo)
    {
        if (Views.MarkCount >= MaxMarkCount)
        {
            Tell.Trouble(TooManyText);
            return;
        }
        // A host may have moved the body meanwhile.
        Views.JudgeAndCreateNewMarkView();
        var part = CutModel.PartOf(rayInfo.Entity).Name;
        var words = PartWords.Of(part);
        var label = new MarkLabelItem(MarkPoint.At(MarkPointManager, rayInfo), panel?.MakeBox(), Views.Current!)
        {
            smName = part,
            LabelName = words.Name,
            LabelDescription = words.Description,
        };
        Listen(label);
        Views.Place(label, IsLeft);
        choice.Choose(label);
    }

    private void EnterMode()
    {
        if (hasStarted) return;
        hasStarted = true;
        if (CurrentShowMarker is { } mark) IntoShowLabel(mark);
        else Views.JudgeAndCreateNewMarkView();
        panel?.ShowMode();
    }

    /// <summary>The balls are stored where they stood in the world, so they are placed while the body stands as the snapshot says.</summary>
    private void IntoShowLabel(MarkerEntity mark)
    {
        TakeViews(mark);
        if (Views.allMarkViews is not [.., var last]) return;
        Views.Show(last);
        if (FirstChosen is { } place && Views.Labels.ElementAtOrDefault(place) is { } first) choice.Choose(first);
        else if (!IsH && last.LabelItemList is [.., var newest]) choice.Choose(newest);
        if (IsH && CurrentLabelMode == LabelMode.MarkerEditMode) IntoEditLabelModeByShow();
    }

    private void TakeViews(MarkerEntity mark)
    {
        foreach (var stored in mark.markerViews)
        {
            var view = new MarkView(MarkText.Of(MarkText.Read(stored.mvCameraParams))) { mvNoAll = stored.mvNo ?? "", mkNo = mark.mkNo ?? "" };
            Views.allMarkViews.Add(view);
            foreach (var label in stored.markerViewLabelList) Restore(label, view, new Vector2(mark.width, mark.height));
        }
    }

    private void Restore(MarkerViewLabelEntity stored, MarkView view, Vector2 storedScreen)
    {
        if (locationParams.Read(stored.ballCameraParams) is not { } ball)
        {
            EngineLog.Error($"The label '{stored.cnName}' of the mark {view.mkNo} has no place on the body.");
            return;
        }
        var point = MarkPoint.At(MarkPointManager, ball);
        if (AnatomyModelView.GetModelByName(stored.smName ?? "") is { } part)
        {
            var shift = AnatomyModelView.FindHome(part.Entity.Name) - AnatomyModelView.allmark?.FindHome(part.Entity.Name);
            point.Follow(part, AnatomyModelView.ModelOperatorHandle!.modelParent.Transform, shift ?? Vector3.Zero);
        }
        var place = locationParams.Read(stored.labelCameraParams) is { pos: var pos } && storedScreen is { X: > 0, Y: > 0 }
            ? new Vector2(pos.x, pos.y) * LabelSpace.Screen / storedScreen
            : LabelSpace.Clamp(point.OnScreen with { X = 0 }, LabelType.ShowLabelTypeTwo);
        var label = new MarkLabelItem(point, panel?.MakeBox(), view)
        {
            smName = stored.smName ?? "",
            mvNo = stored.mvNo ?? "",
            mvlId = stored.mvlId ?? "",
            StoredPlace = stored.labelCameraParams,
            LabelName = stored.cnName ?? "",
            LabelDescription = stored.introduction ?? "",
            currentLabelType = LabelType.ShowLabelTypeTwo,
            Position = place,
        };
        Listen(label);
        view.LabelItemList.Add(label);
    }

    private void Listen(MarkLabelItem label)
    {
        if (label.markLabelUi is not { } box) return;
        box.Say(label.TakeLanguage);
        box.Clicked += () =>
        {
            if (choice.Tap(label)) panel!.ContentUi.Show(label);
        };
        box.Dragged += place =>
        {
            label.View.RemoveSortFromList(label);
            label.Position = LabelSpace.Clamp(place, label.currentLabelType);
        };
        box.Deleted += () =>
        {
            if (label == choice.Current) choice.Release();
            Views.RemoveMarkFromMarkList(label);
        };
    }

    private void OnPress(RayHit? hit)
    {
        if (hasStarted && IsPinning && hit is { Entity.Tag: not MarkPoint.BallTag } onBody) CreateNewMark(onBody);
    }

    private void OnTap(RayHit? hit)
    {
        if (FindLabel(hit) is not { } label)
        {
            if (IsH) OnMove();
        }
        else if (label != choice.Current)
        {
            choice.Choose(label);
        }
    }

    /// <summary>While a label has its line, it has no ball, but is tapped where that would be. A new one may be pinned close to it.</summary>
    private MarkLabelItem? FindLabel(RayHit? hit) => hit switch
    {
        { Entity: { Tag: MarkPoint.BallTag } ball } => ball.Parent!.Get<MarkPoint>()!.markLabelItem,
        { Point: var place } when !IsPinning => Views.Labels.FirstOrDefault(label => label.HasLine && label.markPoint.IsAt(place)),
        _ => null,
    };

    /// <summary>Lines don't follow the body: they go when it moves, and with the chosen label when somebody taps beside the balls.</summary>
    private void OnMove()
    {
        if (IsPinning) return;
        if (IsH) choice.Release();
        Views.CancelLineOnAllMarkList();
    }
}
