/*
 * Keeps one call list per frame hook and puts a running component only on the lists whose hook its
 * class overrides, so a frame spends nothing on empty hooks. Component.Refresh adds a component
 * when it starts to run; Refresh or End removes it when it stops. RunUpdate and RunLateUpdate then
 * walk the lists in the order of adding. A hook may change the lists during the walk, because
 * removal only empties a slot and the gaps are closed afterwards.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Osmer.Engine;

/// <summary>The running components that want to be called each frame; the thousands that don't cost nothing.</summary>
internal sealed class ComponentLists
{
    [Flags]
    private enum Hooks
    {
        None = 0,
        FirstFrame = 1,
        Update = 2,
        LateUpdate = 4,
    }

    private static readonly ConcurrentDictionary<Type, Hooks> HooksOf = new();

    private readonly CallList first = new();
    private readonly CallList update = new();
    private readonly CallList late = new();

    public void Add(Component component)
    {
        var hooks = HooksOf.GetOrAdd(component.GetType(), FindHooks);
        // FirstFrameDone stays set on the component, so switching it off and on again doesn't
        // bring a second first frame.
        if (hooks.HasFlag(Hooks.FirstFrame) && !component.FirstFrameDone) first.Add(component);
        if (hooks.HasFlag(Hooks.Update)) update.Add(component);
        if (hooks.HasFlag(Hooks.LateUpdate)) late.Add(component);
    }

    public void Remove(Component component)
    {
        var hooks = HooksOf.GetOrAdd(component.GetType(), FindHooks);
        if (hooks.HasFlag(Hooks.FirstFrame)) first.Remove(component);
        if (hooks.HasFlag(Hooks.Update)) update.Remove(component);
        if (hooks.HasFlag(Hooks.LateUpdate)) late.Remove(component);
    }

    public void RunUpdate()
    {
        first.Run(Hooks.FirstFrame);
        update.Run(Hooks.Update);
    }

    public void RunLateUpdate() => late.Run(Hooks.LateUpdate);

    private static Hooks FindHooks(Type type)
    {
        var hooks = Hooks.None;
        if (Overrides(type, "OnFirstFrame")) hooks |= Hooks.FirstFrame;
        if (Overrides(type, "OnUpdate")) hooks |= Hooks.Update;
        if (Overrides(type, "OnLateUpdate")) hooks |= Hooks.LateUpdate;
        return hooks;
    }

    /// <summary>
    /// The lookup gives the most derived version, so Component is the declaring type only when no
    /// class in between overrides the hook.
    /// </summary>
    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);

    /// <summary>An ordered list that may change while it is run: those added wait for the next frame, those removed are passed over.</summary>
    private sealed class CallList
    {
        private readonly List<Component?> items = [];
        private readonly Dictionary<Component, int> places = [];
        private bool holes;

        public void Add(Component component)
        {
            // Holes keep their slots until Close, so the count is the true index of the new item.
            if (!places.TryAdd(component, items.Count)) return;
            items.Add(component);
        }

        public void Remove(Component component)
        {
            if (!places.Remove(component, out var place)) return;
            items[place] = null;
            holes = true;
        }

        public void Run(Hooks hook)
        {
            // The count is fixed before the walk: with 3 items, one added by a hook lands at index
            // 3 and waits.
            var count = items.Count;
            for (var i = 0; i < count; i++)
                if (items[i] is { } component) Call(component, hook);
            if (holes) Close();
        }

        private void Call(Component component, Hooks hook)
        {
            try
            {
                switch (hook)
                {
                    case Hooks.FirstFrame:
                        // Marked and taken off before the call, so a hook that throws isn't tried
                        // again.
                        component.FirstFrameDone = true;
                        Remove(component);
                        component.CallFirstFrame();
                        break;
                    case Hooks.Update:
                        component.CallUpdate();
                        break;
                    default:
                        component.CallLateUpdate();
                        break;
                }
            }
            catch (Exception exception)
            {
                EngineLog.Error(exception, $"{hook} of {component.GetType().Name} on '{component.Entity.Name}'");
            }
        }

        private void Close()
        {
            holes = false;
            items.RemoveAll(item => item is null);
            // Later items have moved up: in [A, null, C], C goes from place 2 to 1.
            for (var i = 0; i < items.Count; i++) places[items[i]!] = i;
        }
    }
}
