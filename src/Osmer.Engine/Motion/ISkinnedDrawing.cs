namespace Osmer.Engine;

/// <summary>Draws a part whose mesh follows bones.</summary>
public interface ISkinnedDrawing
{
    bool Enabled { get; set; }

    /// <summary>The mesh at rest.</summary>
    Mesh? Mesh { get; }

    Surface Surface { get; }

    PartLook Look { get; set; }

    /// <summary>The mesh as its bones hold it now.</summary>
    Mesh? BakeMesh() => Mesh;
}
