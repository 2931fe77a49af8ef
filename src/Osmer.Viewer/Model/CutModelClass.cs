namespace Osmer.Viewer.Models;

/// <summary>A cut copy that stands in for a part.</summary>
public sealed class CutModelClass
{
    /// <summary>Holds the copy and goes with it.</summary>
    public required Entity father { get; init; }

    public required Entity model { get; init; }

    /// <summary>The whole part; known once the copy has taken its place.</summary>
    public Model? sourceModel { get; set; }

    /// <summary>The asset that the copy came from.</summary>
    public required string ModelName { get; init; }
}
