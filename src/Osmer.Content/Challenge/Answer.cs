namespace Osmer.Content.Challenge;

/// <summary>Something that a level could ask for.</summary>
/// <param name="Part">The one part that is tapped for it.</param>
/// <param name="Chinese">Its name, without a side.</param>
/// <param name="English">The same in English; both sides share it.</param>
/// <param name="Side">L or R where the other side would be wrong.</param>
internal sealed record Answer(string Part, string Chinese, string English, char? Side = null)
{
    public Sighting Sighting { get; init; } = new(0, 0, []);

    /// <summary>Large things near the surface come first.</summary>
    public float Plainness => Sighting.Cells / (1f + Sighting.Hidden.Count);

    public string Question(bool english) => english
        ? $"Find the {Side switch { 'L' => "left ", 'R' => "right ", _ => "" }}{char.ToLowerInvariant(English[0])}{English[1..]}"
        : $"请找出{Side switch { 'L' => "左侧", 'R' => "右侧", _ => "" }}{Chinese}";
}
