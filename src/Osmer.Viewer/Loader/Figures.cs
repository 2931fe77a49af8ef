using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Tells whose body a view shows: all sets are made for the man, and become the woman's as her views load them.</summary>
internal sealed class Figures
{
    /// <summary>The sets with what only one of the two has. A view that loads both compares them in one frame.</summary>
    private const string Hers = "female_1", His = "male_1";

    private readonly Lazy<Physique?> woman = new(() => Read("woman"));

    /// <summary>Null for the body that the sets are made for.</summary>
    public Physique? Of(BaseModelView? view)
    {
        // The small figure is that of the body beside it.
        if (view is { Id: FunctionID.ModelView_XiaoRenView }) view = view.Scene.modelViewList[0];
        // A part alone, its origins and its landmarks come as in the body that they were opened from.
        while (view?.InheritParent is { } parent) view = parent;
        var sets = view?.vevaNoun.secondLoad.Split(':', ',') ?? [];
        return sets.Contains(Hers) && !sets.Contains(His) ? woman.Value : null;
    }

    private static Physique? Read(string figure)
    {
        var folder = Path.Combine(ViewerContext.Current.ModelFolder, figure);
        return File.Exists(Path.Combine(folder, Physique.MeasuresFile)) ? new Physique(folder) : null;
    }
}
