using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Panels as entities of the scene: each object of a panel is an entity with components, found by path, cloned and
/// switched like any other. Their files stand in content/ui/panels.
/// </summary>
public sealed class UiPanels
{
    private const string Package = "panels";

    private readonly UiSystem ui;
    private readonly World world;
    private readonly List<PanelRect> rects = [];
    private readonly Dictionary<string, Action<Entity, string>> components = [];
    private int followed = -1;

    internal UiPanels(UiSystem ui, World world)
    {
        this.ui = ui;
        this.world = world;
    }

    /// <summary>Holds all panels; its touch switch turns them all off.</summary>
    public UiComponent Root { get; } = new() { Name = "Panels" };

    public bool Has(string name) => ui.Packages.Has(Package, name);

    /// <summary>
    /// Lets panel files ask for a component of the program: components="LanguageItem(8)" calls the action with "8".
    /// </summary>
    public void Register(string name, Action<Entity, string> add) => components[name] = add;

    /// <summary>Makes a panel from its file, active, below an entity or at the top of the scene.</summary>
    public Entity Create(string name, Entity? parent = null) => Create(ui.Packages.Create(Package, name), name, parent);

    /// <summary>Makes entities for an object and everything below it.</summary>
    public Entity Create(UiObject node, string name, Entity? parent = null)
    {
        var root = new Entity(world, name, parent);
        // Switched on when all stands, so that the hooks find everything.
        root.SetActive(false);
        var made = new List<(Entity Entity, UiObject Node)>();
        Build(root, node, made);
        root.AddComponent<PanelCanvas>();
        foreach (var (entity, of) in made) AddOwn(entity, of.Components);
        root.SetActive(true);
        return root;
    }

    /// <summary>The entity whose object this is.</summary>
    public Entity? EntityOf(UiObject node) => rects.Find(rect => rect.Node == node)?.Entity;

    internal void Add(PanelRect rect)
    {
        rects.Add(rect);
        FollowAgain();
    }

    internal void FollowAgain() => followed = -1;

    /// <summary>Gives the drawn objects the order, parents and switches that their entities have now.</summary>
    internal void FollowEntities()
    {
        if (followed == world.TreeVersion) return;
        followed = world.TreeVersion;
        for (var i = rects.Count - 1; i >= 0; i--)
        {
            if (!rects[i].IsGone()) continue;
            rects[i].Node.Dispose();
            rects.RemoveAt(i);
        }

        foreach (var rect in rects)
        {
            var above = rect.DrawnIn is null ? rect.Entity.Parent?.Get<PanelRect>() : null;
            rect.Node.IsActive = above is null ? rect.Entity.ActiveInHierarchy : rect.Entity.ActiveSelf;
            var parent = rect.DrawnIn ?? above?.Node as UiComponent ?? Root;
            if (rect.Node.Parent != parent) parent.AddChild(rect.Node);
        }

        foreach (var rect in rects)
            if (rect.Entity.Children.Count > 1 && rect.Node is UiComponent component) Reorder(component, rect.Entity);
    }

    private static void Reorder(UiComponent component, Entity entity)
    {
        var index = 0;
        foreach (var child in entity.Children)
        {
            if (child.Get<PanelRect>() is not { } rect || rect.Node.Parent != component) continue;
            if (component.GetChildAt(index) != rect.Node) component.SetChildIndex(rect.Node, index);
            index++;
        }
    }

    private void Build(Entity entity, UiObject node, List<(Entity, UiObject)> made)
    {
        Add(entity.AddComponent(new PanelRect(node)));
        switch (node)
        {
            case UiText:
                entity.AddComponent<PanelText>();
                break;
            case UiSlider:
                entity.AddComponent<PanelSlider>();
                break;
            case UiInput:
                entity.AddComponent<PanelInput>();
                break;
            case UiButton button:
                entity.AddComponent<PanelImage>();
                if (button.Kind == ButtonKind.Push) entity.AddComponent<PanelButton>();
                else entity.AddComponent<PanelToggle>();
                break;
            case UiComponent { Scroller: not null }:
                entity.AddComponent<PanelScroll>();
                break;
            case UiImage or UiShape or UiComponent { Fill: not null }:
                entity.AddComponent<PanelImage>();
                break;
        }

        made.Add((entity, node));
        if (node is not UiComponent component) return;
        foreach (var child in component.Children)
        {
            var below = new Entity(entity.World, child.Name, entity);
            if (!child.Visible && !child.FollowsPages)
            {
                below.SetActive(false);
                child.Visible = true;
            }
            Build(below, child, made);
        }
    }

    private void AddOwn(Entity entity, string wanted)
    {
        foreach (var word in wanted.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var bracket = word.IndexOf('(');
            var name = bracket < 0 ? word : word[..bracket];
            if (!components.TryGetValue(name, out var add)) throw new UiFormatException($"No component '{name}' is registered, but '{entity.Name}' asks for it.");
            add(entity, bracket < 0 ? "" : word[(bracket + 1)..].TrimEnd(')'));
        }
    }
}
