namespace Osmer.Acupuncture;

/// <summary>Stands on the object that holds the spheres, needles and plate of one acupoint.</summary>
public sealed class acuParentCtrl : Component
{
    public List<Entity> zhen { get; } = [];

    /// <summary>The name of the first one is the name of the point.</summary>
    public List<Entity> qiu { get; } = [];

    /// <summary>Has no shape: while it is active, the name of the point is drawn over the picture.</summary>
    public Entity? pai { get; set; }

    /// <summary>How many lines of a view without a scene show the point.</summary>
    public int ShowIndex { get; set; }
}
