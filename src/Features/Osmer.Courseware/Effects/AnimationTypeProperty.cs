using System.Numerics;

namespace Osmer.Courseware;

/// <summary>What one effect works with; ways are design pixels from the picture's place, y down.</summary>
public sealed class AnimationTypeProperty(PagePicture uiRectTrans, float modetime)
{
    public PagePicture uiRectTrans { get; } = uiRectTrans;

    /// <summary>Seconds; an effect whose time is no number has none.</summary>
    public float modetime { get; } = float.IsFinite(modetime) && modetime > 0 ? modetime : 0;

    /// <summary>Where a picture starts that flies in from a side: one in the page's middle just outside it. Without a side it starts in the middle.</summary>
    public Vector3 ConvertFlyDirection(DirectionType directionType)
    {
        var (page, own) = (PPTGlobal.BgImageRect, uiRectTrans.Place);
        var (across, down) = ((page.Width + own.Width) / 2, (page.Height + own.Height) / 2);
        return directionType switch
        {
            DirectionType.TOP => new Vector3(0, -down, 0),
            DirectionType.BOTTOM => new Vector3(0, down, 0),
            DirectionType.RIGHT => new Vector3(across, 0, 0),
            DirectionType.LEFT => new Vector3(-across, 0, 0),
            _ => new Vector3((page.Width - own.Width) / 2 - own.X, (page.Height - own.Height) / 2 - own.Y, 0),
        };
    }
}
