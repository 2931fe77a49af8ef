using Osmer.Orientation;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Shows the picture of the figure in a free corner; taps and drags go through it.</summary>
public sealed class XiaoRenPanel : Viewer.Ui.BasePanel
{
    private readonly FreeCorner corner = new(UIManager.Ui);
    private PanelRawImage image = null!;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        SetCanvasCameraMode(PanelSpace.Camera, -1);
        image = Entity.Find("LittleMap")!.AddComponent<PanelRawImage>();
    }

    protected override void OnLateUpdate()
    {
        if (CameraSynchronization.instance is not { } map || Entity.Get<PanelCanvas>() is { Space: PanelSpace.Scene }) return;
        var place = corner.Find(map.IsAtOtherSide);
        image.Node.Visible = place is not null;
        if (place is not { } square) return;
        image.Node.Size = new(square.Width, square.Height);
        image.Node.Position = new(square.X, square.Y);
        var picture = map.little_camera.GetPicture((int)MathF.Round(square.Width * UIManager.Ui.Scale));
        if (picture != image.Picture) image.Picture = picture;
    }
}
