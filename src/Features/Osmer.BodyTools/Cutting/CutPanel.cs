using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Lets one finger draw a line over the body, lights what it would cut, and asks which side stays.</summary>
public sealed class CutPanel : IDisposable
{
    private const float ShortestLine = 10;
    private const int NothingMetText = 2502;
    private const float ToastSeconds = 2;
    private static readonly Vector3 TrialSize = new(0.3f), TrialPlace = new(0.6f, 0, 0);

    private readonly FullAnatomyModelView mv;
    private readonly BaseCut[] cutters;
    private readonly UiComponent surface;
    private readonly UiButton draw;
    private readonly UiController cutType;
    private readonly CutLineView lineView;
    private List<string> CurrentHighModel = [];
    private Vector2 start;
    private CutLine? line;

    /// <param name="surface">Covers the body and takes the finger while a line is asked for.</param>
    /// <param name="bar">Has the kinds of cutter, and the button that asks for a line.</param>
    public CutPanel(FullAnatomyModelView view, UiComponent surface, UiComponent bar)
    {
        var materials = new BoneQuova(new CuttingConfig());
        cutters = [new SingleSplitController(view, materials), new MultipleSplitController(view, materials, false), new MultipleSplitController(view, materials, true)];
        (draw, cutType) = (bar.Require<UiButton>("draw"), bar.RequireController("CutType"));
        (mv, this.surface, lineView) = (view, surface, new CutLineView(surface));
        SetCutType(1);
        cutType.OnChanged.Add(() => IsDrawing = true);
        draw.OnChanged.Add(() => IsDrawing = draw.Selected);
        surface.OnPress.Add(press => start = UIManager.Ui.ToScreen(press.Position));
        surface.OnDragStart.Add(StartMove);
        surface.OnDragMove.Add(drag => Moving(UIManager.Ui.ToScreen(drag.Position)));
        surface.OnDragEnd.Add(MoveEnd);
        surface.OnClick.Add(Choose);
        EventCenter.AddListener(EventType.AddModel, AddSelectModel);
        EventCenter.AddListener(EventType.SaveTex, ReadModelPool);
        EventCenter.AddListener(EventType.CutType, SetCutType);
        EventCenter.AddListener(EventType.InitModel, InitModel);
    }

    /// <summary>The user has chosen the side: the cutter, the line, and 1 for below it or 2 for above.</summary>
    public event Action<BaseCut, CutLine, int>? CutOnClick;

    /// <summary>One finger draws instead of turning the body. Setting it drops the present line.</summary>
    public bool IsDrawing
    {
        get => draw.Selected;
        set
        {
            DropLine();
            draw.Selected = surface.Visible = value;
        }
    }

    public bool HasLine => line is not null;

    /// <summary>0 cuts one part, 1 several, 2 makes a section.</summary>
    public int CutType => cutType.SelectedIndex;

    private BaseCut Cutter => cutters[CutType];

    /// <summary>Chooses the kind of cutter; other numbers change nothing.</summary>
    public void SetCutType(int type)
    {
        if (type >= 0 && type < cutters.Length) cutType.SelectedIndex = type;
    }

    public void DropLine()
    {
        line = null;
        Tick.RemoveFrameLateInvoke(FollowBody);
        Light([]);
        lineView.Hide();
    }

    public void Dispose()
    {
        EventCenter.RemoveListener(EventType.AddModel, AddSelectModel);
        EventCenter.RemoveListener(EventType.SaveTex, ReadModelPool);
        EventCenter.RemoveListener(EventType.CutType, SetCutType);
        EventCenter.RemoveListener(EventType.InitModel, InitModel);
        Tick.RemoveFrameLateInvoke(FollowBody);
    }

    /// <summary>Brings the whole parts back. A view that waits below another keeps its pieces.</summary>
    private void InitModel()
    {
        DropLine();
        if (mv.State == ModelViewState.Run) mv.CutModelManager.Clear();
    }

    private void AddSelectModel(Entity part)
    {
        if (part.Get<Model>() is { } model) line?.AddedParts.Add(model);
    }

    /// <summary>Shows a picture for cut faces on a box beside the body.</summary>
    private void ReadModelPool(Texture picture)
    {
        if (mv.ModelOperatorHandle is not { } handle) return;
        var box = new Entity(handle.modelParent.World, "Test", handle.newEntita) { Layer = mv.ModelLayer };
        box.Transform.LocalPosition = TrialPlace;
        box.AddComponent(new MeshDrawing { Mesh = MeshShapes.Box(TrialSize), Texture = picture });
    }

    private void StartMove()
    {
        DropLine();
        // Who draws a line has understood, and may need the place of the hint for choosing a side.
        UIFunction.ShowCutTip(false);
        mv.SendMessageInModelView(mv.Id, FunctionID.Cut, SceneMessageCMD.CutDisable, true);
        mv.SendMessageInModelView(FunctionID.Cut, mv.Id, SceneMessageCMD.CancelSelect);
        mv.SendMessageInModelView(mv.Id, FunctionID.RightMenu, SceneMessageCMD.CancelSelect);
    }

    private void Moving(Vector2 position)
    {
        if (Vector2.Distance(start, position) <= ShortestLine || (mv.ViewCamera ?? Camera.Main(mv.Scene.SceneRoot.World)) is not { } camera) return;
        if (line is not null && line.end == position) return;
        line = new CutLine(camera, start, position);
        lineView.Show(line);
        Light(Cutter.FindParts(line));
    }

    private void MoveEnd()
    {
        Light([]);
        if (line is null) return;
        if (Cutter.FindParts(line).Count > 0)
        {
            mv.SendMessageInModelView(mv.Id, FunctionID.Cut, SceneMessageCMD.CutDisable, false);
            lineView.OfferSides(line);
            Tick.AddFrameLateInvoke(FollowBody);
            return;
        }

        DropLine();
        ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(NothingMetText), ToastSeconds);
    }

    /// <summary>The picture of the body takes another place in a changed window, and beside a new panel.</summary>
    private void FollowBody()
    {
        // Under another scene, and on the way back from there, the camera shows something else than what was cut.
        if (line is not { } drawn || mv.Scene.State != OsmerSceneState.Run || !drawn.Camera.Travel.IsIdentity) return;
        line = drawn.InPicture();
        lineView.Show(line);
        lineView.OfferSides(line);
    }

    /// <summary>A tap anywhere on a side counts as one on its button.</summary>
    private void Choose(UiEvent tap)
    {
        if (line is not { } drawn || !lineView.Btn1.Visible) return;
        var isBelow = tap.Target == lineView.Btn1 || (tap.Target != lineView.Btn2 && Vector2.Dot(UIManager.Ui.ToScreen(tap.Position) - drawn.start, drawn.Below) > 0);
        IsDrawing = false;
        CutOnClick?.Invoke(Cutter, drawn, isBelow ? 1 : 2);
    }

    /// <summary>What the user has selected stays lit by itself.</summary>
    private void Light(List<Model> parts)
    {
        var selected = mv.SelectManager.GetCurrentSelectionInformation()?.SelectionModelNameList ?? [];
        List<string> names = [.. parts.Select(part => part.Entity.Name).Except(selected)];
        mv.SetModelsSelected(CurrentHighModel.Except(names), false);
        mv.SetModelsSelected(names.Except(CurrentHighModel), true);
        CurrentHighModel = names;
    }
}
