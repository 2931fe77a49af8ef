namespace Osmer.Engine;

/// <summary>How a part's material takes the light.</summary>
/// <param name="Roughness">0 shines like water, 1 is chalk.</param>
/// <param name="Lit">A plate with a text keeps its colours whatever the light.</param>
/// <param name="TwoSided">Its inner side is seen also while the part is faded, as a thin sheet needs it.</param>
public readonly record struct Surface(float Roughness, bool Lit = true, bool TwoSided = false)
{
    public static readonly Surface Plain = new(0.55f);

    public static readonly Surface Unlit = new(1f, Lit: false, TwoSided: true);
}
