using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The cursor: it follows the finger within the window, the part under its tip lights up, and letting go selects that.</summary>
public sealed class CursorUIDrag : PanelPart
{
    private static readonly Vector2 HomeInPortrait = new(440f, 817f);

    private Vector2 m_offset;
    private Model? litWithoutView;

    /// <summary>None in the views without a scene.</summary>
    public AnatomyModelView? anatomyModelView { get; set; }

    /// <summary>The tip, which is the cursor's pivot, as a point of the screen.</summary>
    private Vector3 Tip => new(UIManager.Ui.ToScreen(Node.ToRoot(Node.Size * Node.Pivot)), 0f);

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var name in new[] { "Sight", "Grip" })
        {
            var handle = ((UiComponent)Node).Require<UiComponent>(name);
            handle.OnPress.Add(OnBeginDrag);
            handle.OnDragMove.Add(SetDraggedPosition);
            handle.OnRelease.Add(OnEndDrag);
        }
    }

    protected override void OnEnabled()
    {
        if (!UIManager.IsHorizontal) Node.Position = HomeInPortrait - Node.WantedSize * Node.Pivot;
        RoomFit.Of(World)?.HasCursor = true;
        Send(SceneMessageCMD.CursorReset);
    }

    /// <summary>It may go while a finger holds it.</summary>
    protected override void OnDisabled()
    {
        RoomFit.Of(World)?.HasCursor = false;
        anatomyModelView?.CursorOverProcess(null);
        Light(null);
    }

    private void OnBeginDrag(UiEvent pointer)
    {
        m_offset = Node.Position - pointer.Position;
        SetDraggedPosition(pointer);
    }

    private void SetDraggedPosition(UiEvent pointer)
    {
        Node.Position = Vector2.Clamp(pointer.Position + m_offset, Vector2.Zero, Node.Parent!.Size - Node.Size);
        if (anatomyModelView is null) Light(ModelClickController.instance?.findClickModel(Tip)?.Get<Model>());
        else Send(SceneMessageCMD.CursorPreSelect, Tip);
    }

    private void OnEndDrag(UiEvent pointer)
    {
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
