using System.Numerics;

namespace Osmer.Viewer.Ui;

/// <summary>Adds children to objects of a panel.</summary>
public static class UITools
{
    private const int ParentsLayer = -1;

    /// <summary>An empty object.</summary>
    [Offered]
    public static Entity AddChild(Entity? parent, int layer = ParentsLayer) => Settle(new Entity(ViewerContext.Current.World, parent: parent), layer);

    /// <summary>An active copy of a template, under the template's name.</summary>
    public static Entity AddChild(Entity? parent, Entity template, int layer = ParentsLayer)
    {
        var copy = Settle(template.Clone(parent), layer);
        copy.Name = template.Name;
        copy.SetActive(true);
        return copy;
    }

    private static Entity Settle(Entity child, int layer)
    {
        child.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (child.Parent is { } parent && layer is >= ParentsLayer and < 32) child.Layer = layer == ParentsLayer ? parent.Layer : layer;
        return child;
    }
}
