namespace Osmer.Content.Body;

/// <summary>A place in a muscle: how far along it (0 origin, 1 insertion), how far across in millimetres, how far around its middle line, in about the same
/// measure, and how fleshy (0 tendon, 1 belly). Whichever way a surface cuts through the muscle, its fibres lie at even distances when counted around.</summary>
public readonly record struct Fibre(float Along, float Across, float Around, float Flesh)
{
    /// <summary>Beyond the middle of the edge between belly and tendon, which a section shows without its wavering.</summary>
    public bool IsTendon { get; private init; }

    /// <summary>Pale over the first and last share of the length, with a soft edge that wavers from fibre to fibre.</summary>
    public static Fibre At(float along, float across, float around, float startTendon, float endTendon)
    {
        var waver = 0.012f * MathF.Sin(across * 0.5f) + 0.008f * MathF.Sin(across * 1.1f);
        float flesh = 1;
        if (startTendon > 0) flesh *= Easing.Soft((along + waver - startTendon) / 0.1f + 0.5f);
        if (endTendon > 0) flesh *= Easing.Soft((1 - along + waver - endTendon) / 0.1f + 0.5f);
        return new Fibre(along, across, around, flesh) { IsTendon = along < startTendon || 1 - along < endTendon };
    }
}
