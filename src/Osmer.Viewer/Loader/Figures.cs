using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Tells whose body a view shows: all sets are made for the man, and become the woman's as her views load them.</summary>
public sealed class Figures
{
    /// <summary>The sets with what only one of the two has. A view that loads both compares them in one frame.</summary>
    private const string Hers = "female_1", His = "male_1";

    /// <summary>The sets of the exercises for the pelvic floor are made as hers; only the figure beside them has to become so.</summary>
    private const string MadeAsHers = "GUPEN";

    private readonly Lazy<Physique?> woman = new(() => Read("woman"));

    /// <summary>The small figure is that of the body beside it; null for the one that the sets are made for.</summary>
    public Physique? Beside(veva_noun? view)
    {
        var sets = SetsOf(view);
        return Array.Exists(sets, set => set.StartsWith(MadeAsHers, StringComparison.Ordinal)) ? woman.Value : Of(sets);
    }

    /// <summary>Null for the body that the sets are made for.</summary>
    internal Physique? Of(BaseModelView? view)
    {
        var isSmall = view is { Id: FunctionID.ModelView_XiaoRenView };
        if (isSmall) view = view!.Scene.modelViewList[0];
        // A part alone, its origins and its landmarks come as in the body that they were opened from.
        while (view?.InheritParent is { } parent) view = parent;
        return isSmall ? Beside(view?.vevaNoun) : Of(SetsOf(view?.vevaNoun));
    }

    private static string[] SetsOf(veva_noun? view) => view?.secondLoad.Split(':', ',') ?? [];

    private static Physique? Read(string figure)
    {
        var folder = Path.Combine(ViewerContext.Current.ModelFolder, figure);
        return File.Exists(Path.Combine(folder, Physique.MeasuresFile)) ? new Physique(folder) : null;
    }

    private Physique? Of(string[] sets) => sets.Contains(Hers) && !sets.Contains(His) ? woman.Value : null;
}
