namespace Osmer.Content.Body;

/// <summary>The marks that a row of the names table may give its part, for what no measure tells. The viewer finds them beside the part.</summary>
public static class PartMark
{
    /// <summary>It comes from far beyond the region that it ends in, and is cut off where a picture of that ends.</summary>
    public const string FromAfar = "from_afar";

    /// <summary>What lies as high as it or higher belongs to the head.</summary>
    public const string LowestOfHead = "lowest_of_head";

    /// <summary>It would stand before the opened heart, or hang in the air where the heart's front is taken off.</summary>
    public const string BeforeHeart = "before_heart";

    /// <summary>People know it from there, though less of it is covered from elsewhere.</summary>
    public static readonly string[] Sides = ["from_front", "from_side", "from_back", "from_inside", "from_below"];

    public static readonly string[] All = [FromAfar, LowestOfHead, BeforeHeart, .. Sides];
}
