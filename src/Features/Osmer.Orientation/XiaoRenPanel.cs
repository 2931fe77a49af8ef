using System.Numerics;
using Osmer.Orientation;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Shows the picture of the figure in a free corner; taps and drags go through it.</summary>
public sealed class XiaoRenPanel : Viewer.Ui.BasePanel
{
    private const float Margin = 24f;

    /// <summary>The floating tools of the portrait layout end here; the figure keeps right of them at every height.</summary>
    private const float PortraitTools = 124f;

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
        var place = FindCorner(UIManager.Ui, map.IsAtOtherSide);
        // It would shine through the dimmed ground of a dialog.
        image.Node.Visible = place is not null && UIManager.Ui.Layers.Modal is null;
        if (place is not { } square) return;
        image.Node.Size = new(square.Width, square.Height);
        image.Node.Position = image.Node.Parent!.FromRoot(new(square.X, square.Y));
        var picture = map.little_camera.GetPicture((int)MathF.Round(square.Width * UIManager.Ui.Scale));
        if (picture != image.Picture) image.Picture = picture;
    }

    /// <summary>The figure's square: low in the window, beside the tools; none when panels leave no room.</summary>
    private static Rect? FindCorner(UiSystem ui, bool atOtherSide)
    {
        var window = ui.Size;
        var side = ui.IsPortrait ? MathF.Min(window.X / 4, window.Y / 8) : MathF.Min(window.X / 10, window.Y / 6);
        var isLeft = ui.IsPortrait != atOtherSide;
        return ui.Room.FindPlace(new Vector2(side), new Vector2(Margin + (ui.IsPortrait && isLeft ? PortraitTools : 0), Margin), isLeft);
    }
}
