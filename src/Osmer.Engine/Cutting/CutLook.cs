namespace Osmer.Engine;

/// <summary>How a solid looks inside. Colours are amounts of light, as vertices have them.</summary>
/// <param name="Inside">The colour of the face.</param>
/// <param name="Rim">The colour along its border: the hard shell of a bone, the sheath of a muscle.</param>
/// <param name="RimWidth">In metres.</param>
/// <param name="PaleInside">The colour of the face where the surface around it is pale, as that of a muscle is along its tendon; nothing for what has no pale ends.</param>
/// <param name="PaleRim">The colour along that face's border.</param>
/// <param name="Bark">A layer under the surface, of one thickness everywhere.</param>
/// <param name="SheetThickness">In metres, for what is an open sheet and not a solid: a cut shows only how thick it is.</param>
public readonly record struct CutLook(uint Inside, uint Rim, float RimWidth, uint PaleInside = 0, uint PaleRim = 0, Bark? Bark = null, float SheetThickness = 0)
{
    /// <summary>How much green there is for each red: in flesh, and in a tendon.</summary>
    private const float Flesh = 0.3f, Tendon = 0.7f;

    public bool IsSheet => SheetThickness > 0;

    internal bool HasPaleEnds => PaleInside != 0;

    /// <summary>The look beside a surface with so much green for each red.</summary>
    internal CutLook Beside(float paleness)
    {
        var share = Math.Clamp((paleness - Flesh) / (Tendon - Flesh), 0, 1);
        return this with { Inside = MeshCutter.Mix(Inside, PaleInside, share), Rim = MeshCutter.Mix(Rim, PaleRim, share) };
    }
}
