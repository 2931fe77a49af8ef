namespace Osmer.Viewer.Models;

/// <summary>The colours by which a part's picture tells its chosen, answered and selected area.</summary>
public readonly record struct AreaColours(Colour Chosen, Colour Response, Colour Selected);
