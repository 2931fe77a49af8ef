namespace Osmer.Engine;

/// <summary>Another person's body: the measures that all parts get, and parts of her own that stand in for those of the same name.</summary>
public sealed class Physique
{
    public const string MeasuresFile = "body.measures";

    private readonly string folder;
    private readonly Reshaping measures;

    /// <param name="folder">Holds the measures, and beside them files named like the sets in which she has parts of her own, or that have measures of their own.</param>
    public Physique(string folder) => (this.folder, measures) = (folder, Reshaping.Read(Path.Combine(folder, MeasuresFile)));

    /// <summary>The measures of a set that has another size than the body, or further measures.</summary>
    public static string MeasuresFileOf(string set) => set + ".measures";

    /// <summary>Makes the set of a file a part of this body.</summary>
    public PartSet Fit(PartSet set, string file)
    {
        string own = Path.Combine(folder, Path.GetFileName(file)), ownMeasures = Path.Combine(folder, MeasuresFileOf(Path.GetFileNameWithoutExtension(file)));
        return set.Reshaped(File.Exists(ownMeasures) ? Reshaping.Read(ownMeasures) : measures, File.Exists(own) ? PartSet.Load(own) : null);
    }
}
