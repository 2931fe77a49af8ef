using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The cursor: it follows the finger within the window, the part under its tip lights up, and letting go selects that.</summary>
public sealed class CursorUIDrag : PanelPart
{
    private static readonly Vector2 HomeInPortrait = new(440f, 817f);

    private Vector2 m_offset;
    private bool isDragged;
    private Model? litWithoutView;

    /// <summary>None in the views without a scene.</summary>
    public AnatomyModelView? anatomyModelView { get; set; }

    /// <summary>Where one points at places, a tap means the place that it touches, though the cursor lies over that.</summary>
    public bool TakesPlaces { get; set; }

    /// <summary>The tip, which is the cursor's pivot, as a point of the screen.</summary>
    private Vector3 Tip => new(UIManager.Ui.ToScreen(Node.ToRoot(Node.Size * Node.Pivot)), 0f);

    /// <summary>Points at what has appeared at a point of the screen if the grip would hide it, as far as no panel comes to lie under the cursor.</summary>
    public void Uncover(Vector2 screenPoint)
    {
        var (place, grip) = (UIManager.Ui.FromScreen(screenPoint), Handle("Grip"));
        var inGrip = grip.FromRoot(place);
        if (!Node.IsShown || inGrip != Vector2.Clamp(inGrip, Vector2.Zero, grip.Size)) return;
        var room = UIManager.Ui.Room.Docked;
        var start = Vector2.Min(place - Node.Size * Node.Pivot, new Vector2(room.Right, room.Top) - Node.Size);
        Node.Position = Vector2.Max(start, new Vector2(room.X, room.Y)) - Node.Parent!.ToRoot(Vector2.Zero);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var name in new[] { "Sight", "Grip" })
        {
            var handle = Handle(name);
            handle.OnPress.Add(OnBeginDrag);
            handle.OnDragMove.Add(OnDrag);
            handle.OnRelease.Add(OnEndDrag);
        }
    }

    protected override void OnEnabled()
    {
        if (!UIManager.IsHorizontal) Node.Position = HomeInPortrait - Node.WantedSize * Node.Pivot;
        RoomFit.Of(World)?.HasCursor = true;
        Send(SceneMessageCMD.CursorReset);
    }

    /// <summary>A window that has become narrower would leave it outside.</summary>
    protected override void OnLateUpdate()
    {
        var inside = KeepInside(Node.Position);
        if (inside != Node.Position) Node.Position = inside;
    }

    /// <summary>It may go while a finger holds it.</summary>
    protected override void OnDisabled()
    {
        RoomFit.Of(World)?.HasCursor = false;
        anatomyModelView?.CursorOverProcess(null);
        Light(null);
    }

    private UiComponent Handle(string name) => ((UiComponent)Node).Require<UiComponent>(name);

    private void OnBeginDrag(UiEvent pointer)
    {
        isDragged = false;
        m_offset = Node.Position - pointer.Position;
        SetDraggedPosition(pointer);
    }

    private void OnDrag(UiEvent pointer)
    {
        isDragged = true;
        SetDraggedPosition(pointer);
    }

    private void SetDraggedPosition(UiEvent pointer)
    {
        Node.Position = KeepInside(pointer.Position + m_offset);
        if (anatomyModelView is null) Light(ModelClickController.instance?.findClickModel(Tip)?.Get<Model>());
        else Send(SceneMessageCMD.CursorPreSelect, Tip);
    }

    private Vector2 KeepInside(Vector2 position) => Vector2.Clamp(position, Vector2.Zero, Vector2.Max(Node.Parent!.Size - Node.Size, Vector2.Zero));

    private void OnEndDrag(UiEvent pointer)
    {
        if (TakesPlaces && !isDragged)
        {
            Send(SceneMessageCMD.CursorSelected, new Vector3(UIManager.Ui.ToScreen(pointer.Position), 0f));
            return;
        }

        SetDraggedPosition(pointer);
        Light(null);
        if (anatomyModelView is null) ModelClickController.instance?.modelSelect(Tip);
        else Send(SceneMessageCMD.CursorSelected, Tip);
    }

    private void Light(Model? part)
    {
        if (part == litWithoutView) return;
        if (!litWithoutView.IsGone()) litWithoutView!.ApplyModel(ModelOperaType.CancelOverCursor);
        (litWithoutView = part)?.ApplyModel(ModelOperaType.OverCursor);
    }

    private void Send(SceneMessageCMD command, object? parameter = null) =>
        anatomyModelView?.SendMessageInModelView(FunctionID.CursorMode, FunctionID.All_Exclude_Myself, command, parameter);
}
