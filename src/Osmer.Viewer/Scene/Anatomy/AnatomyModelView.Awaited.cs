namespace Osmer.Viewer.Scene;

/// <summary>Has parts that are still loading come as they would be had they been there all the time.</summary>
public partial class AnatomyModelView
{
    private readonly AwaitedParts awaited = new();

    /// <summary>A snapshot says how the parts that are still loading come, and nothing that they mean for the view changes them then.</summary>
    public bool IsAsInSnapshot => awaited.AreOfSnapshot;

    /// <summary>Some of its parts are still loading.</summary>
    public bool AwaitsParts => AwaitedNames.Any();

    /// <summary>The sets that still bring parts which will be shown.</summary>
    public List<string> AwaitedSets => FindAssets(AwaitedNames.Where(IsShown));

    /// <summary>The parts that the loader still brings.</summary>
    internal IEnumerable<string> AwaitedNames => Loader.isBusy() ? _CurrentModelData.Keys.Where(IsAwaited) : [];

    /// <summary>Whether the view lists the part and doesn't have it yet.</summary>
    public virtual bool IsAwaited(string name) => IsBelongInModelView(name) && !CurrentModelData.ContainsKey(name);

    /// <summary>Whether the part is shown, or will be when it comes.</summary>
    public virtual bool IsShown(string name) => CurrentModelData.TryGetValue(name, out var model) ? model.isActive : IsAwaited(name) && StateToCome(name) != StateLists.Hidden;

    /// <summary>The shown parts, and those that will be when they come.</summary>
    public List<string> GetComingModelList() => [.. GetDisplayModelList(), .. AwaitedNames.Where(IsShown)];

    internal int StateToCome(string name) => awaited.StateOf(name) ?? _CurrentModelData[name];

    /// <summary>Says in what states parts are to come, and where they stand anyway.</summary>
    internal void AwaitAnew(IEnumerable<(string Name, int State)> parts)
    {
        awaited.Forget();
        awaited.AreOfSnapshot = true;
        foreach (var (name, state) in parts)
            if (IsAwaited(name)) awaited.SetState(name, state);
    }

    /// <summary>Changes what a part will look like. One that will look right keeps what else its state gives it, such as being out of reach.</summary>
    internal void Await(modelState state)
    {
        if (state.FindStateIndex() is not { } index || index == DescribeAwaited(state.N).FindStateIndex()) return;
        // What was selected becomes so when it is there.
        awaited.SetState(state.N, index == StateLists.Lit ? StateLists.Shown : index);
    }

    /// <summary>Writes a part as it will come.</summary>
    internal modelState DescribeAwaited(string name) => new()
    {
        N = name,
        T = modelState.Flags(StateToCome(name)),
        Loc = awaited.WayOf(name) is { } way ? PublicTools.Vector2vecotor(ModelOperatorHandle!.modelParent.Transform.ToWorld(GetModelPosition(name) + way)) : null,
    };
}
