namespace Osmer.Engine;

/// <summary>How a part is shown: its own colours or a given one, solid or faded, glowing or not.</summary>
/// <param name="Colour">The colour laid over the part's own ones.</param>
/// <param name="Share">How much of that colour: 0 leaves the own colours, 1 covers them.</param>
/// <param name="Alpha">1 is solid, 0 invisible.</param>
/// <param name="Glow">How much the colour shines by itself; 1 is plain to see on a solid part.</param>
/// <param name="ShinesThrough">Where solid parts cover it, its colour is still seen; hardly, if most of it is in sight, unless it is a thin cord.</param>
public readonly record struct PartLook(Colour Colour, float Share, float Alpha, float Glow, bool ShinesThrough = false)
{
    /// <summary>The part in its own colours.</summary>
    public static readonly PartLook Own = new(Colour.White, 0f, 1f, 0f);

    /// <summary>The same look with the part painted, its shading kept.</summary>
    public PartLook Dyed(Colour colour, float share = 0.85f) => this with { Colour = colour, Share = share, Glow = 0f, ShinesThrough = false };

    /// <summary>The same look, painted and shining so that the part stands out from all others, also from behind them.</summary>
    public PartLook Highlighted(Colour colour) => this with { Colour = colour, Share = 0.92f, Glow = 1f, ShinesThrough = true };

    public PartLook Faded() => Faded(Design.FadedAlpha);

    public PartLook Faded(float alpha) => this with { Alpha = alpha };
}
