using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Tells whose measures the body of a view has: all sets are made for the man, and the woman's views load them with hers.</summary>
internal sealed class Figures
{
    /// <summary>The sets with what only one of the two has. A view that loads both compares them in one frame.</summary>
    private const string Hers = "female_1", His = "male_1";

    private readonly Lazy<Reshaping?> woman = new(() => Read("woman"));

    /// <summary>Null for the measures that the sets have themselves.</summary>
    public Reshaping? Of(BaseModelView? view)
    {
        // A part alone, its origins and its landmarks come in the measures of the body that they were opened from.
        while (view?.InheritParent is { } parent) view = parent;
        var sets = view?.vevaNoun.secondLoad.Split(':', ',') ?? [];
        return sets.Contains(Hers) && !sets.Contains(His) ? woman.Value : null;
    }

    private static Reshaping? Read(string figure)
    {
        var file = Path.Combine(ViewerContext.Current.Files.Packaged, "models", figure + ".measures");
        return File.Exists(file) ? Reshaping.Read(file) : null;
    }
}
