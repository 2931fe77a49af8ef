/*
 * Pins down when the hooks of a component run, what a clone takes over and how a throwing hook or
 * handler is contained. Recorder writes each hook into its list Calls, and the tests compare that
 * list after single steps, as some hooks run at once and others wait for World.Frame.
 */
namespace Osmer.Engine.Tests;

public class EntityTests
{
    private readonly World world = new();

    [Fact]
    public void Hooks_run_at_once_and_in_order()
    {
        var parent = new Entity(world, "parent");
        parent.SetActive(false);
        // Below an inactive parent nothing runs yet, not even "created". The list is the
        // recorder's own, so later calls show up in it.
        var calls = new Entity(world, "child", parent).AddComponent<Recorder>().Calls;
        Assert.Empty(calls);

        parent.SetActive(true);
        Assert.Equal("created enabled", string.Join(' ', calls));
        world.Frame();
        world.Frame();
        // "first" comes only once, while "update" and "late" come in each of the two frames.
        Assert.Equal("created enabled first update late update late", string.Join(' ', calls));

        calls.Clear();
        parent.SetActive(false);
        world.Frame();
        parent.Destroy();
        // The frame added no update while inactive, and Destroy neither disables again nor reports
        // "destroyed" before the next frame.
        Assert.Equal("disabled", string.Join(' ', calls));
        world.Frame();
        Assert.Equal("disabled destroyed", string.Join(' ', calls));
        Assert.True(parent.IsGone());
    }

    [Fact]
    public void A_clone_is_named_after_its_template_and_has_what_stands_below()
    {
        var template = new Entity(world, "Row");
        template.SetActive(false);
        // The recorder sits on a child, so the clone has to copy components and tags below the top
        // as well.
        new Entity(world, "Title", template) { Tag = "T1:0" }.AddComponent<Recorder>();

        var copy = template.Clone();
        copy.SetActive(true);

        Assert.Equal("Row(Clone)", copy.Name);
        Assert.Equal("T1:0", copy.Find("Title")!.Tag);
        Assert.Equal(["created", "enabled"], copy.GetInChildren<Recorder>()!.Calls);
        // The template is still inactive, so its recorder is found only with includeInactive. Its
        // empty list shows that the copy has a recorder of its own.
        Assert.Empty(template.GetInChildren<Recorder>(includeInactive: true)!.Calls);
    }

    [Fact]
    public void One_that_throws_costs_the_others_nothing()
    {
        var entity = new Entity(world, "entity");
        // Added before the recorder, so that its exception comes first.
        entity.AddComponent<Thrower>();
        var calls = entity.AddComponent<Recorder>().Calls;
        world.Frame();
        Assert.Contains("update", calls);

        // A plain event call would stop at the first handler that throws, and the second would
        // never hear of the focus.
        world.FocusChanged += _ => throw new InvalidOperationException("as planned");
        world.FocusChanged += focused => calls.Add($"focused {focused}");
        world.Focus(true);
        Assert.Contains("focused True", calls);
    }

    private sealed class Thrower : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("as planned");
    }

    private sealed class Recorder : Component
    {
        public List<string> Calls { get; } = [];

        protected override void OnCreated() => Calls.Add("created");

        protected override void OnEnabled() => Calls.Add("enabled");

        protected override void OnFirstFrame() => Calls.Add("first");

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnLateUpdate() => Calls.Add("late");

        protected override void OnDisabled() => Calls.Add("disabled");

        protected override void OnDestroyed() => Calls.Add("destroyed");
    }
}
