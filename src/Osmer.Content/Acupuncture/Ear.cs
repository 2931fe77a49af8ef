using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>The large ear: its sets, and the names that its parts and spheres have there.</summary>
public static class Ear
{
    public const string PartSet = "ErKuo", PointSet = "ErXue", Borders = "ErXue_FenQu";

    /// <summary>It stands as tall as a body, so that cameras and gestures suit it.</summary>
    public const float Scale = 20;

    private const string SphereMark = "Qiu_Er";

    private static readonly Vector3 HalfSize = new Vector3(20, 33, 10) * Scale / 1000;

    public static string PartName(TableRow part) => "ErKuo_" + part["part"];

    public static string ZoneSphere(string part) => SphereMark + "Qu_" + part;

    public static string PointSphere(TableRow point) => SphereMark + "_" + point["code"].Replace(',', '_');

    public static bool Holds(string sphere) => sphere.StartsWith(SphereMark, StringComparison.Ordinal);

    public static IEnumerable<TableRow> Zones(Chart chart) => chart.EarParts.Where(part => part["x"].Length > 0);

    /// <summary>Its parts belong to no body; tables find them by their set, and frame the whole ear.</summary>
    public static IEnumerable<PartEntry> Entries(string content) =>
        Chart.Read(content)?.EarParts.Select(part => new PartEntry { Name = PartName(part), Set = PartSet, IsAid = true, Lowest = -HalfSize, Highest = HalfSize }) ?? [];

    internal static Placed Enlarged(Shape shape) => new(shape, BuiltPart.Origin, default, Scale);
}
