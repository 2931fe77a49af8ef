/*
 * Holds references to the entities of one canvas and uses none of them itself. Its behaviour comes
 * from CanvasHolder, which hides the canvas on the way home while this component is enabled.
 */
namespace Osmer.Viewer.Ui;

/// <summary>The parts of the canvas of nerve entrapments.</summary>
public sealed class CanvasSJKYEntity : CanvasHolder
{
    public bool isH { get; set; }

    /// <summary>
    /// Like the other references here it may be null, so check before use.
    /// </summary>
    public Entity? kyUI { get; set; }

    public Entity? sjUI { get; set; }

    public Entity? backUI { get; set; }

    public Entity? backQYUI { get; set; }

    public Entity? rmParent { get; set; }

    public Entity? rmKYParent { get; set; }

    public Entity? mainCanvas { get; set; }

    public Entity? kyCanvas { get; set; }

    /// <summary>
    /// Starts empty and has no setter: fill it in place.
    /// </summary>
    public List<Entity> RMList { get; } = [];

    public List<Entity> ShowRMList { get; } = [];

    public Entity? rmStartBlueform { get; set; }

    public Entity? rmCenterBlueform { get; set; }

    public Entity? rmEndBlueform { get; set; }

    public ThemeInitSprite? skinImage { get; set; }

    public Entity? SJjiantou { get; set; }

    public Entity? SJbeijing { get; set; }

    public Entity? KYjiantou { get; set; }

    public Entity? KYbeijing { get; set; }

    public Entity? Brush { get; set; }

    public Entity? backIosBtn { get; set; }

    public Entity? zhuYeBtn { get; set; }
}
