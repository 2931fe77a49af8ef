namespace Osmer.Special;

/// <summary>From a nerve one goes to its points, and from a point to the regions that suffer.</summary>
internal enum EntrapmentPage
{
    Nerves,
    Points,
    Regions,
}
