using System.Numerics;

namespace Osmer.Core.Util;

/// <summary>Puts objects under others, with the parent's layer.</summary>
public static class TransformUtil
{
    /// <summary>At the parent's place, turned and sized like it.</summary>
    public static void NormalizedLocal(Transform transform)
    {
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
    }

    /// <summary>Sets the layer of the object and of everything below it.</summary>
    public static void SetLayer(Entity target, int layer)
    {
        target.Layer = layer;
        foreach (var child in target.Children) SetLayer(child, layer);
    }

    public static void SetParent(Entity parent, Entity target)
    {
        SetLayer(target, parent.Layer);
        target.SetParent(parent);
        NormalizedLocal(target.Transform);
    }
}
