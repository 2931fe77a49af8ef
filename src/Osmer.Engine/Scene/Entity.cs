/*
 * Forms the scene tree: an entity is listed either among its parent's children or in the world's
 * RootList, and changes to the tree raise World.TreeVersion. Whether it is active is stored, not
 * worked out on reading, so RefreshActive must carry each change down the tree, where the
 * components then run their hooks. Cloning builds the whole copy inactive and wakes it at the end.
 * Destroy leaves the ending to the world, while DestroyNow unlinks the entity at once and ends
 * everything below it first.
 */
namespace Osmer.Engine;

/// <summary>An object of the scene: a name, a place below its parent, and components that make it something.</summary>
public sealed class Entity
{
    public const string UntaggedTag = "Untagged";

    private readonly List<Entity> children = [];
    private readonly List<Component> components = [];
    private bool activeSelf = true;
    private int layer;

    public Entity(World world, string name = "", Entity? parent = null)
    {
        World = world;
        Name = name;
        Transform = new Transform(this);
        // A destroyed parent counts as none, so the entity becomes a root.
        Parent = parent is { IsDestroyed: true } ? null : parent;
        (Parent?.children ?? world.RootList).Add(this);
        world.TreeVersion++;
        ActiveInHierarchy = Parent?.ActiveInHierarchy ?? true;
        // Taken over once; a later change of the parent's layer doesn't reach the children.
        layer = Parent?.layer ?? 0;
    }

    public World World { get; }

    public string Name { get; set; }

    public string Tag { get; set; } = UntaggedTag;

    /// <summary>The layer, 0 to 31, by which cameras and rays choose what they see.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            // As an unsigned number -1 becomes 4294967295, so one comparison refuses both ends of
            // the range.
            ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)value, 31u, nameof(value));
            layer = value;
            World.NoteMoved(Transform);
        }
    }

    public Transform Transform { get; }

    public Entity? Parent { get; private set; }

    public IReadOnlyList<Entity> Children => children;

    public IReadOnlyList<Component> Components => components;

    public bool IsDestroyed { get; private set; }

    public bool ActiveSelf => activeSelf;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The place among the siblings; drawn and searched in this order.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            // The index counts without the entity itself: in A, B, C, moving A to 2 gives B, C, A,
            // and so does 5, which is clamped to 2.
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World.TreeVersion++;
        }
    }

    private List<Entity> Siblings => Parent?.children ?? World.RootList;

    /// <summary>
    /// Below an inactive parent this only stores the switch; ActiveInHierarchy stays false until
    /// the parent is active too.
    /// </summary>
    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed) return;
        activeSelf = active;
        World.TreeVersion++;
        RefreshActive();
    }

    /// <summary>Hangs the entity under another one (or none), at its end.</summary>
    public void SetParent(Entity? parent, bool keepWorldPose = true)
    {
        if (ReferenceEquals(parent, Parent) || IsDestroyed) return;
        // Hanging an entity below itself would close a ring, and the loops that climb by Parent
        // would never end.
        if (parent is not null && (parent.IsDestroyed || parent.IsSelfOrBelow(this)))
            throw new InvalidOperationException($"'{Name}' can't hang under '{parent.Name}', which is destroyed or stands below it.");
        // Read before Parent changes, since the world pose is worked out through the parent.
        var position = Transform.Position;
        var rotation = Transform.Rotation;
        var scale = Transform.WorldScale;
        Siblings.Remove(this);
        Parent = parent;
        Siblings.Add(this);
        World.TreeVersion++;
        if (keepWorldPose)
        {
            var above = parent?.Transform.WorldScale ?? System.Numerics.Vector3.One;
            // A world scale of 6 under a parent of scale 2 becomes a local scale of 3.
            Transform.LocalScale = new(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
            Transform.Rotation = rotation;
            Transform.Position = position;
        }

        // Needed even when no local value changed, as without keepWorldPose: the world must still
        // learn that the entity moved.
        Transform.ParentChanged();
        RefreshActive();
    }

    /// <summary>
    /// On an active entity OnCreated and OnEnabled have already run when this returns, so values
    /// the caller sets afterwards come too late for them.
    /// </summary>
    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Add(component, null);
        return component;
    }

    /// <summary>Adds a component that was made by its caller, for those that need something in their constructor.</summary>
    public T AddComponent<T>(T component) where T : Component
    {
        Add(component, null);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted) return wanted;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? AddComponent<T>();

    /// <summary>
    /// Reads the live list while it is enumerated, so adding a component inside the loop breaks it;
    /// GetAllInChildren gives a finished list instead.
    /// </summary>
    public IEnumerable<T> GetAll<T>() where T : class => components.OfType<T>();

    /// <summary>The first component of a kind on this entity or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        // Nothing below an inactive entity is active, so the whole branch can be left out.
        if (!includeInactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>Hangs on another entity, however far down.</summary>
    public bool IsBelow(Entity other)
    {
        for (var entity = Parent; entity is not null; entity = entity.Parent)
            if (entity == other) return true;
        return false;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var entity = this; entity is not null; entity = entity.Parent)
            if (entity.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Finds "A/B/C" below this entity, inactive ones included.</summary>
    public Entity? Find(string path)
    {
        // "A/B/C" splits into "A" and "B/C". If the first child named A has no such path below it,
        // the next child named A is tried.
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (child.Name != name) continue;
            if (slash < 0) return child;
            if (child.Find(path[(slash + 1)..]) is { } found) return found;
        }

        return null;
    }

    /// <summary>Finds the first entity of a name anywhere below this one, inactive ones included.</summary>
    public Entity? FindDeep(string name)
    {
        // Each child's whole branch is searched before the next child, so a deep match under an
        // earlier child wins over a direct child further on.
        foreach (var child in children)
        {
            if (child.Name == name) return child;
            if (child.FindDeep(name) is { } found) return found;
        }

        return null;
    }

    public bool IsSelfOrBelow(Entity other)
    {
        for (var entity = this; entity is not null; entity = entity.Parent)
            if (ReferenceEquals(entity, other)) return true;
        return false;
    }

    /// <summary>Copies the entity with its components and everything below it.</summary>
    public Entity Clone(Entity? parent = null)
    {
        var copy = CloneBelow(parent);
        // Only the top of the copy gets the suffix; those below keep their names, so paths given
        // to Find still work from it.
        copy.Name = Name + "(Clone)";
        copy.RefreshActive();
        return copy;
    }

    /// <summary>Ends the entity and all below it when the frame ends; until then it lives on.</summary>
    public void Destroy()
    {
        if (!IsDestroyed) World.DestroyLater(this);
    }

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        // Only the top must leave its sibling list; below it, End clears each list of children as
        // a whole.
        Siblings.Remove(this);
        End();
    }

    public override string ToString() => Name;

    /// <summary>
    /// No local scale can make up for a parent scale of zero, so the answer is 0 and not infinity
    /// or NaN.
    /// </summary>
    private static float Ratio(float of, float by) => by == 0f ? 0f : of / by;

    private void Add(Component component, Component? template)
    {
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed and takes no {component.GetType().Name}.");
        components.Add(component);
        component.Attach(this, template);
        // A cloned component isn't refreshed here; Clone does it through RefreshActive once the
        // copies of all children exist.
        if (template is null) component.Refresh();
    }

    private Entity CloneBelow(Entity? parent)
    {
        // Made inactive, so that the hooks run only when the whole copy stands.
        var copy = new Entity(World, Name, parent) { Tag = Tag, Layer = Layer, activeSelf = activeSelf, ActiveInHierarchy = false };
        copy.Transform.SetLocalPose(Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
        // Each copy is made by a constructor without parameters, so a component that has none
        // makes the clone throw. Its state comes over only through Attach, which copies the
        // enabled switch and calls CopyFrom.
        foreach (var component in components)
            copy.Add((Component)Activator.CreateInstance(component.GetType())!, component);
        foreach (var child in children) child.CloneBelow(copy);
        return copy;
    }

    private void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return;
        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in children) child.Collect(found, includeInactive);
    }

    private void RefreshActive()
    {
        ActiveInHierarchy = activeSelf && (Parent?.ActiveInHierarchy ?? true);
        // Copies: a hook may add or remove components and children.
        if (components.Count > 0)
            foreach (var component in components.ToArray()) component.Refresh();
        if (children.Count > 0)
        {
            // A child that is switched off and already inactive stays so whatever its parent does,
            // and is passed over with all below it.
            foreach (var child in children.ToArray())
                if (child.activeSelf || child.ActiveInHierarchy) child.RefreshActive();
        }
    }

    private void End()
    {
        if (IsDestroyed) return;
        // Children end before their parent, and IsDestroyed is set only after the hooks, so
        // OnDisabled and OnDestroyed still find the entity with its components. The arrays are
        // copies because those hooks may change the lists.
        foreach (var child in children.ToArray()) child.End();
        foreach (var component in components.ToArray()) component.End();
        children.Clear();
        components.Clear();
        IsDestroyed = true;
        ActiveInHierarchy = false;
        World.TreeVersion++;
        World.Routines.StopAll(this);
    }
}
