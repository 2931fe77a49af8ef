using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>The looks of cut faces that all parts of a kind share. Colours are amounts of light, widths metres.</summary>
public static class CommonHandle
{
    private static readonly uint WhiteMatter = Pack(new(0.84f, 0.77f, 0.67f)), GreyMatter = Pack(new(0.34f, 0.24f, 0.20f));

    private static readonly Surface Plain = new(0.6f, Relief: Relief.Section);

    /// <summary>Spongy bone in its hard shell.</summary>
    public static readonly SectionMaterial matHullBone = new(
        new CutLook(Pack(new(0.52f, 0.33f, 0.19f)), Pack(new(0.82f, 0.74f, 0.58f)), 0.003f), new Surface(0.8f, Relief: Relief.Spongy));

    /// <summary>Bundles in their sheath, pale where the tendon is cut.</summary>
    public static readonly SectionMaterial matHullMuscle = new(
        new CutLook(Pack(new(0.30f, 0.05f, 0.04f)), Pack(new(0.62f, 0.36f, 0.30f)), 0.0012f, Pack(new(0.66f, 0.62f, 0.53f)), Pack(new(0.86f, 0.84f, 0.77f))),
        new Surface(0.6f, Relief: Relief.Spongy));

    /// <summary>White matter under its grey bark. Where a lobe only touches the next one, its surface is pale.</summary>
    public static readonly SectionMaterial matHullBrain = new(new CutLook(WhiteMatter, 0, 0, Bark: new Bark(GreyMatter, 0.003f, Palest: 0.7f)), Plain);

    /// <summary>The spinal cord, whose grey matter lies inside: an H with thick horns in front and slender ones behind.</summary>
    public static readonly SectionMaterial matHullCord = new(
        new CutLook(GreyMatter, 0, 0, Bark: new Bark(WhiteMatter, 0.0021f, Pith: new Pith(
            0.13f, (new(0, 0), new(0.34f, 0)), (new(0.34f, 0), new(0.36f, 0.36f)), (new(0.34f, 0), new(0.5f, 0.32f)),
            (new(0.34f, 0), new(0.4f, -0.3f)), (new(0.4f, -0.3f), new(0.54f, -0.68f))))),
        Plain);

    /// <summary>Paths of fibres, and the brain stem.</summary>
    public static readonly SectionMaterial matHullFibres = new(new CutLook(WhiteMatter, 0, 0), Plain);

    /// <summary>Nuclei within the brain.</summary>
    public static readonly SectionMaterial matHullNucleus = new(new CutLook(GreyMatter, 0, 0), Plain);

    /// <summary>Darker than the part's own colour inside, lighter along the rim.</summary>
    public static SectionMaterial Like(Vector3 colour) => new(new CutLook(Pack(colour * 0.62f), Pack(colour * 1.15f), 0.002f), new Surface(0.6f, Relief: Relief.Granular));

    /// <summary>A sheet of the part's own colour, darker along its surface.</summary>
    public static SectionMaterial SheetLike(Vector3 colour) => new(new CutLook(Pack(colour * 0.95f), Pack(colour * 0.6f), 0.0007f, SheetThickness: 0.002f), Plain);

    private static uint Pack(Vector3 colour)
    {
        var light = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255;
        return (uint)light.X | ((uint)light.Y << 8) | ((uint)light.Z << 16) | 0xFF000000;
    }
}
