using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The buttons of the meridians' right menu. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class CanvasKWTMEntity : CanvasHolder
{
    public ThemeInitSprite? GDFCFui { get; set; }

    public ThemeInitSprite? BJDui { get; set; }

    /// <summary>The muscles beside the chosen acupoint.</summary>
    public ThemeInitSprite? JRui { get; set; }

    /// <summary>Its arteries.</summary>
    public ThemeInitSprite? DMui { get; set; }

    /// <summary>Its veins.</summary>
    public ThemeInitSprite? JMui { get; set; }

    /// <summary>Its nerves.</summary>
    public ThemeInitSprite? SJui { get; set; }

    /// <summary>Hides what covers it.</summary>
    public ThemeInitSprite? zheDangYinCang { get; set; }

    public ThemeInitSprite? anatomyRm { get; set; }

    public List<UiPicture> anatomyRmUI { get; } = [];

    public Entity? FirstPage { get; set; }

    public Entity? HelpBtn { get; set; }
}
