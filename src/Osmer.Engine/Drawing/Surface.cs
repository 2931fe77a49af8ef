namespace Osmer.Engine;

/// <summary>How a part's material takes the light.</summary>
/// <param name="Roughness">0 shines like water, 1 is chalk.</param>
/// <param name="Lit">A plate with a text keeps its colours whatever the light.</param>
/// <param name="TwoSided">Its inner side is seen also while the part is faded, as a thin sheet needs it.</param>
/// <param name="Fibrous">It is made of fibres, which run along the second texture axis; the first one counts millimetres across them.</param>
/// <param name="Relief">What a close look shows on a surface without fibres.</param>
/// <param name="Slender">It consists of cords, such as vessels, which keep a least width on a bright ground, and on any while they shine.</param>
public readonly record struct Surface(float Roughness, bool Lit = true, bool TwoSided = false, bool Fibrous = false, Relief Relief = Relief.None, bool Slender = false)
{
    public static readonly Surface Plain = new(0.55f);

    public static readonly Surface Unlit = new(1f, Lit: false, TwoSided: true);

    /// <summary>All of it in one number for the shaders: a roughness of at most 1, 2 for two sides, 4 for fibres, 8 for each step of relief.</summary>
    internal float Packed => (Lit ? Math.Clamp(Roughness, 0.05f, 1f) : 0f) + (TwoSided ? 2f : 0f) + (Fibrous ? 4f : 0f) + 8f * (int)Relief;
}
