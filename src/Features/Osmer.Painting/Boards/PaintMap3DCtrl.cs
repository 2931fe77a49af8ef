using Osmer.Ui;
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Painting;

/// <summary>Leads through painting in one view: choosing a board's depth, drawing on it, and the list of those that are finished.</summary>
public sealed class PaintMap3DCtrl : Component
{
    private const int SaveHeadingText = 3613;
    private const int SaveFilterText = 3614;
    private const int SaveReplacesText = 3615;
    private const int SaveNewText = 3616;

    /// <summary>With the slider at 0 a board stands so many metres behind the body's pivot.</summary>
    private const float BehindPivot = 0.05f;

    private const int FullText = 5503;
    private const float ToastSeconds = 2;

    private readonly Entity modelParentPos;
    private readonly Camera eye;
    private readonly UiComponent listLayer;
    private PaintMapUICtrl? tools;
    private DepthPane? pane;
    private BoardList? list;
    private bool areBoardsShown = true;
    private bool hasRoom;

    private PaintMap3DCtrl(AnatomyModelView? view, Entity models, UiComponent listLayer)
    {
        (anatomyModelView, modelParentPos, this.listLayer, eye) = (view, models, listLayer, Camera.Main(models.World)!);
        Store = new BoardStore(models, eye);
    }

    /// <summary>That of the view in front.</summary>
    public static PaintMap3DCtrl? Instance => PaintBoards.Current.InFront;

    /// <summary>None in a view without a scene.</summary>
    public AnatomyModelView? anatomyModelView { get; }

    public BoardStore Store { get; }

    /// <summary>Draws on the board that is being edited.</summary>
    public BoardPen? Pen { get; private set; }

    public bool isDragZMode { get; private set; }

    public bool isEdit => Pen is not null;

    public bool isPaintMapOpen => isDragZMode || isEdit;

    /// <summary>How much farther away than usual the next board will stand, in metres.</summary>
    public float paintMapZ { get; set; }

    internal bool OffersList { get; set; } = true;

    /// <summary>The body stands on a card. Its boards go along, but none can be opened in the pose that it was made in.</summary>
    internal bool IsInRoom { get; set; }

    internal bool IsInFront => FrontView.OwnScene == anatomyModelView?.Scene;

    private float Distance => Math.Max(2 * eye.Near, eye.WorldToScreen(modelParentPos.Parent!.Transform.Position).Z + BehindPivot + paintMapZ);

    /// <summary>A scene's page comes and goes by itself; without a scene the list follows the main toolbar.</summary>
    private bool ShowsList => IsInFront && OffersList && !IsInRoom && !isPaintMapOpen && Store.listPaintable.Count > 0
        && (anatomyModelView is not null || UIFunction.instance is { canvas_main.ActiveInHierarchy: true, isMan: false, IsBrushMode: false });

    /// <param name="view">None for a view without a scene.</param>
    /// <param name="models">What holds its parts.</param>
    /// <param name="listLayer">Where the list of boards is drawn.</param>
    public static PaintMap3DCtrl Create(AnatomyModelView? view, Entity models, UiComponent listLayer) =>
        new Entity(models.World, nameof(PaintMap3DCtrl)).AddComponent(new PaintMap3DCtrl(view, models, listLayer));

    /// <summary>Opens painting with the choice of the depth.</summary>
    public void Enter()
    {
        if (isPaintMapOpen) return;
        (isDragZMode, paintMapZ) = (true, 0);
        if (FrontView.Current is { IsMultiSelecting: false } view)
        {
            view.SetMultiSelecting(false);
            VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.ClickBlank, "");
        }

        Open();
        MakeRoom();
        TellHost("IntoPaintMap");
    }

    /// <summary>Makes a board at the chosen depth, if there is room for one.</summary>
    public void EditBegin()
    {
        if (Store.IsFull) TipDialog.Instance.ShowTipToast(Tell.Text(FullText), ToastSeconds);
        else Edit(Store.Create(BoardPose.Facing(eye, Distance, modelParentPos.Transform, paintMapZ), FrontView.Current?.Row?.nounNo));
    }

    /// <summary>Opens a finished board again, with the body as it stood then.</summary>
    public void OnSelectChanged(PaintBoard board)
    {
        if (isPaintMapOpen) return;
        RestorePose(board);
        board.WidenTo(World.Screen.Size);
        Open();
        Edit(board);
    }

    /// <summary>Takes back what was drawn on the open board since it was opened. It is for a button beside undo.</summary>
    [Offered]
    public void UndoAll()
    {
        Pen?.Finish();
        Pen?.Edit.UndoAll();
    }

    /// <summary>Closes painting, in either stage.</summary>
    /// <param name="isSave">The board gets its thumbnail, and the list opens.</param>
    public void EditOver(bool isSave)
    {
        if (!isPaintMapOpen) return;
        Pen?.Finish();
        if (isSave && Pen is not null)
        {
            Pen.Edit.Board.Thumbnail = BodyPicture.TakeSmall(PaintBoard.ThumbnailWidth, PaintBoard.ThumbnailHeight);
            areBoardsShown = true;
        }

        Pen?.Edit.Dispose();
        (Pen, isDragZMode) = (null, false);
        LockModel(false);
        RefreshUI();
        if (isSave) list?.Open();
        TellHost("ExitPaintMap");
    }

    public void OnDeleteHisMapItem(PaintBoard board)
    {
        Store.Delete(board);
        RefreshUI();
        list?.Open();
    }

    public void HideMaps(bool visible) => areBoardsShown = visible;

    public void OnSaveAllAndClearClick() => ViewSaving.SaveAllBack(
        anatomyModelView, Store.currentShowMarker, new MarkWording(SaveHeadingText, SaveNewText, SaveReplacesText, SaveFilterText));

    /// <summary>Makes a mark the shown one; if it has boards, they take the place of all others.</summary>
    public void OnloadData(MarkerEntity mark)
    {
        EditOver(false);
        Store.currentShowMarker = mark;
        if (mark.markerDraws.Count > 0) StartRoutine(Restore());
    }

    /// <summary>Removes the boards that the shown mark doesn't have.</summary>
    public void ResetModel()
    {
        EditOver(false);
        Store.DeleteUnstored();
        list?.Close();
    }

    /// <summary>The tool menu gives way while one paints or the list is open.</summary>
    internal void MakeRoom()
    {
        var needsRoom = isPaintMapOpen || list?.IsOpen == true;
        if (needsRoom == hasRoom) return;
        hasRoom = needsRoom;
        anatomyModelView?.SendMessageInModelView(FunctionID.PaintMap, FunctionID.LeftMenu, needsRoom ? SceneMessageCMD.OpenPaintMap : SceneMessageCMD.ClosePaintMap);
    }

    protected override void OnCreated()
    {
        PaintBoards.Current.Controllers.Add(this);
        SystemManager.OnHomeBack += ClearData;
        HostCommands.Current.Coming += GiveWay;
    }

    protected override void OnLateUpdate()
    {
        RefreshUI();
        MakeRoom();
        ShowSaveButton();
    }

    protected override void OnDestroyed()
    {
        PaintBoards.Current.Controllers.Remove(this);
        SystemManager.OnHomeBack -= ClearData;
        HostCommands.Current.Coming -= GiveWay;
        Pen?.Edit.Dispose();
        Store.Clear();
        ShowSaveButton();
        if (!isPaintMapOpen) return;
        LockModel(false);
        TellHost("ExitPaintMap");
    }

    private static void TellHost(string message) => VexaMessageManager.Instance?.SendMessageToRN(message, null, message);

    /// <summary>What these commands bring would lie unseen and out of reach below the tools.</summary>
    private void GiveWay(SceneReactMessage command)
    {
        if (command is not (SceneReactMessage.back or SceneReactMessage.voicePaint or SceneReactMessage.voiceAR)) return;
        EditOver(isEdit);
        list?.Close();
        MakeRoom();
    }

    private void ClearData()
    {
        // Slides end as if everybody went home, but the view below them stays.
        if (anatomyModelView is not null && !IsInFront) return;
        EditOver(false);
        Store.Clear();
    }

    private void Open()
    {
        tools ??= PaintMapUICtrl.Create(this);
        pane ??= new DepthPane(Entity, eye);
        LockModel(true);
    }

    private void Edit(PaintBoard board)
    {
        (Pen, isDragZMode) = (new BoardPen(new BoardEdit(board), eye), false);
        tools!.ReSetBData();
    }

    private void LockModel(bool isLocked)
    {
        if (anatomyModelView is null) World.FindComponent<TouchController>()?.SetModelOperator(!isLocked);
    }

    private void ShowSaveButton()
    {
        if (anatomyModelView is null) UIFunction.instance?.Canvas.PainMapSaveBtn.Entity.SetActive(Store.HasDrawings);
    }

    private void RestorePose(PaintBoard board)
    {
        board.Pose.Restore(modelParentPos.Transform);
        // The orientation figure and the steps for undo follow only what goes this way.
        if (IsInFront) ShotManager.instance.changeModelPosition(ShotManager.instance.GetModelPosition());
    }

    private void ShowDrawings()
    {
        if (RoomFit.Of(World) is not { } fit) return;
        var body = modelParentPos.Parent!.Transform;
        // A view without a scene takes no state from the mark.
        if (anatomyModelView is null && Store.Seen is { } seen) fit.Show(body, SeenParts.Follow(seen, Store.Change, modelParentPos.Transform));
        fit.ShowWith(body, [.. Store.listPaintable.SelectMany(board => board.Places)]);
    }

    private void RefreshUI()
    {
        var (isInFront, showsList) = (IsInFront, ShowsList);
        foreach (var board in Store.listPaintable) board.Plate.Entity.SetActive(isInFront && (isEdit ? board == Pen!.Edit.Board : areBoardsShown));
        tools?.Show(isInFront && isPaintMapOpen);
        pane?.Show(isInFront && isDragZMode ? Distance : null);
        if (showsList) list ??= new BoardList(this, listLayer);
        list?.Show(showsList);
    }

    private IEnumerator<Step?> Restore()
    {
        yield return StartRoutine(Store.Load());
        if (!isPaintMapOpen && Store.listPaintable is [.., var last])
        {
            RestorePose(last);
            ShowDrawings();
        }

        VexaMessageManager.Instance?.SendMessageToRn(FrameWorkMessage.CloseLoading, "");
    }
}
