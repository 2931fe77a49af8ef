namespace Osmer.Core.Data;

/// <summary>The views by their number.</summary>
public sealed class VevaNounDefined() : DefinitionTable("veva_noun")
{
    private readonly Dictionary<string, veva_noun> views = [];

    /// <summary>The views whose lists have been searched for names of groups; the lists are long, so it is done on demand.</summary>
    private readonly HashSet<string> resolved = [];

    public static VevaNounDefined GetInstance() => Loaded<VevaNounDefined>();

    /// <summary>A live view, or nothing. The row is the caller's own and may be changed.</summary>
    public veva_noun? GetNounDBData(string? noun)
    {
        Initialize();
        if (noun is null || !views.TryGetValue(noun, out var view) || view.is_delete.ToLowerInvariant() != "n") return null;
        if (resolved.Add(noun)) view.submodelList = GroupNames.ResolveInView(view.submodelList);
        return view with { };
    }

    protected override void Read(DbRows rows)
    {
        views.Clear();
        resolved.Clear();
        foreach (var row in rows)
        {
            // Of several rows with one number the last one counts.
            var view = RowType<veva_noun>.Properties.ReadLeniently(row);
            views[view.nounNo] = view;
        }
    }
}
