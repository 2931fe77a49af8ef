namespace Osmer.Content.Body;

/// <summary>
/// How finely parts are made: the size of the cells against the part's own, how far the simplifier may move the surface,
/// in millimetres, and whether cells are halved where a part is too thin for them.
/// </summary>
public sealed record Detail(string Name, float Coarseness, float Tolerance, bool Halves = false)
{
    public static readonly Detail[] All = [new("fine", 1, 0.02f), new("full", 1.5f, 0.11f), new("small", 2.2f, 0.8f, Halves: true)];

    public static Detail Named(string name) =>
        Array.Find(All, detail => detail.Name == name) ?? throw new ArgumentException($"no detail '{name}'; there are {string.Join(", ", All.Select(detail => detail.Name))}");
}
