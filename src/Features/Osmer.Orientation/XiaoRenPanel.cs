using System.Numerics;
using Osmer.Orientation;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Shows the picture of the figure in a free corner; taps and drags go through it.</summary>
public sealed class XiaoRenPanel : Viewer.Ui.BasePanel
{
    private const float Margin = 24f;

    /// <summary>In portrait the figure has a plate in the column of the floating tools, for the body reaches to the edges.</summary>
    private const float PlateWidth = 112f, PlateMargin = 12f;

    private PanelRawImage image = null!;
    private UiObject? plate;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        SetCanvasCameraMode(PanelSpace.Camera, -1);
        image = Entity.Find("LittleMap")!.AddComponent<PanelRawImage>();
        plate = Entity.Find("Plate") is { } found ? PanelRect.Of(found).Node : null;
    }

    protected override void OnLateUpdate()
    {
        if (CameraSynchronization.instance is not { } map || Entity.Get<PanelCanvas>() is { Space: PanelSpace.Scene }) return;
        var place = FindCorner(UIManager.Ui, map.IsAtOtherSide);
        // It would shine through the dimmed ground of a dialog.
        image.Node.Visible = place is not null && UIManager.Ui.Layers.Modal is null;
        plate?.Visible = image.Node.Visible;
        UIManager.Ui.Room.Figure = place;
        if (place is not { } room) return;
        plate?.Size = new(room.Width, room.Height);
        plate?.Position = plate.Parent!.FromRoot(new(room.X, room.Y));
        // On its plate the figure has room for all but its outstretched arms, which it never shows.
        var square = room with { X = room.X + (room.Width - room.Height) / 2, Width = room.Height };
        image.Node.Size = new(square.Width, square.Height);
        image.Node.Position = image.Node.Parent!.FromRoot(new(square.X, square.Y));
        var picture = map.little_camera.GetPicture((int)MathF.Round(square.Width * UIManager.Ui.Scale));
        if (picture != image.Picture) image.Picture = picture;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        UIManager.Ui.Room.Figure = null;
    }

    /// <summary>The figure's room: low in the window, beside the tools; none when panels leave no room.</summary>
    private static Rect? FindCorner(UiSystem ui, bool atOtherSide)
    {
        var window = ui.Size;
        var side = ui.IsPortrait ? MathF.Min(window.X / 4, window.Y / 8) : MathF.Min(window.X / 10, window.Y / 6);
        var isLeft = ui.IsPortrait != atOtherSide;
        return ui.IsPortrait
            ? ui.Room.FindPlace(new Vector2(PlateWidth, side), new Vector2(PlateMargin), isLeft)
            : ui.Room.FindPlace(new Vector2(side), new Vector2(Margin), isLeft);
    }
}
