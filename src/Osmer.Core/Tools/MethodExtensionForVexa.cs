namespace Osmer.Core.Tools;

/// <summary>Short ways to the components and the descendants of an object.</summary>
public static class MethodExtensionForVexa
{
    [Offered]
    public static T AddComponent<T>(this Transform transform) where T : Component, new() => transform.Entity.AddComponent<T>();

    [Offered]
    public static T GetOrAddComponent<T>(this Entity entity, bool enable = true) where T : Component, new()
    {
        var component = entity.GetOrAdd<T>();
        if (enable) component.Enabled = true;
        return component;
    }

    [Offered]
    public static T GetOrAddComponent<T>(this Component beside, bool enable) where T : Component, new() => beside.Entity.GetOrAddComponent<T>(enable);

    /// <summary>The object first, then all below it, depth first.</summary>
    public static void walk(this Entity entity, Action<Entity> action)
    {
        action(entity);
        foreach (var child in entity.Children.ToArray()) child.walk(action);
    }
}
