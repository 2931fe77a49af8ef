using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>The looks of cut faces that all parts of a kind share. Colours are amounts of light, widths metres.</summary>
public static class CommonHandle
{
    /// <summary>Spongy bone in its hard shell.</summary>
    public static readonly SectionMaterial matHullBone = new(
        new CutLook(Pack(new(0.52f, 0.33f, 0.19f)), Pack(new(0.82f, 0.74f, 0.58f)), 0.003f), new Surface(0.8f, Relief: Relief.Spongy));

    /// <summary>Bundles in their sheath, pale where the tendon is cut.</summary>
    public static readonly SectionMaterial matHullMuscle = new(
        new CutLook(Pack(new(0.30f, 0.05f, 0.04f)), Pack(new(0.62f, 0.36f, 0.30f)), 0.0012f, Pack(new(0.66f, 0.62f, 0.53f)), Pack(new(0.86f, 0.84f, 0.77f))), new Surface(0.6f, Relief: Relief.Spongy));

    /// <summary>Darker than the part's own colour inside, lighter along the rim.</summary>
    public static SectionMaterial Like(Vector3 colour) => new(new CutLook(Pack(colour * 0.62f), Pack(colour * 1.15f), 0.002f), new Surface(0.6f, Relief: Relief.Granular));

    private static uint Pack(Vector3 colour)
    {
        var light = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255;
        return (uint)light.X | ((uint)light.Y << 8) | ((uint)light.Z << 16) | 0xFF000000;
    }
}
