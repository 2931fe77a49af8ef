namespace Osmer.Engine;

/// <summary>Another person's body: the measures that all parts get, and parts of her own that stand in for those of the same name.</summary>
public sealed class Physique
{
    public const string MeasuresFile = "body.measures";

    private readonly string folder;
    private readonly Reshaping measures;

    /// <param name="folder">Holds the measures, and beside them files named like the sets in which she has parts of her own.</param>
    public Physique(string folder) => (this.folder, measures) = (folder, Reshaping.Read(Path.Combine(folder, MeasuresFile)));

    /// <summary>Makes the set of a file a part of this body.</summary>
    public PartSet Fit(PartSet set, string file)
    {
        var own = Path.Combine(folder, Path.GetFileName(file));
        return set.Reshaped(measures, File.Exists(own) ? PartSet.Load(own) : null);
    }
}
