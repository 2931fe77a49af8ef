using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using SkiaSharp;

namespace Osmer.Content.Ultrasound;

/// <summary>Draws the sonograms when they are asked for, so that no start waits for them.</summary>
public sealed class Sonograms(string content)
{
    private const string Route = "/ultrasound/sonograms/";

    private readonly Lazy<Lessons?> lessons = new(() => Lessons.Read(content));

    private readonly Lazy<(Description Body, Shape Skin, Solids Solids)> body = new(() =>
    {
        var folder = Path.Combine(content, "body");
        var description = Description.Read(folder).Described;
        return (description, new Skin(description).Whole, new Solids(description, PartNames.Read(folder)));
    });

    public static string AddressOf(Position position) => $"{Route}{position.Number}.png";

    /// <summary>None for an address that is not that of a sonogram.</summary>
    public byte[]? Draw(string path)
    {
        if (!path.StartsWith(Route, StringComparison.Ordinal) || lessons.Value?.Positions.FirstOrDefault(known => AddressOf(known) == path) is not { } position) return null;
        using var picture = Scan(position).Paint();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>The names of the described parts that a position's sonogram shows.</summary>
    public IEnumerable<string> SeenAt(Position position) => Scan(position).Seen;

    private Sonogram Scan(Position position) => new(position, body.Value.Skin, body.Value.Solids, body.Value.Body.Parts.ToDictionary(part => part.Name));
}
