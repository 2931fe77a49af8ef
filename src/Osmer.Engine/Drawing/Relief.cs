namespace Osmer.Engine;

/// <summary>The fine unevenness of a surface, too small for its triangles. The part shader has a row for each, in this order.</summary>
public enum Relief
{
    None,
    Porous,
    Satin,
    Granular,
    Spongy,
    Wrinkled,
    Moist,
    Leathery,

    /// <summary>The smooth face of a cut, which is there for its colours: no light from the side darkens it.</summary>
    Section,

    /// <summary>Plain cotton, whose loops stand in upright rows. Light goes far among its threads, so its shades are soft.</summary>
    Knitted,
}
