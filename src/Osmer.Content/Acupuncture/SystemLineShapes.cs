/*
 * Turns the chart's system lines and anatomy trains into named meshes. All hands every row to
 * Branch or Train, which splits the row's way into branches, lets Places find where they run, and
 * builds either pipes or a sheet on the skin. LuoMai and trains give two meshes, the plain one and
 * a jade twin whose name ends in Chart.Lit; the other types give one.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Makes the parts that draw collaterals, divergent and sinew meridians, skin regions and anatomy trains.</summary>
internal sealed class SystemLineShapes(Chart chart, Places places)
{
    /// <summary>The colour of what is selected, for the twins that stand in for lit lines.</summary>
    public static readonly Vector3 Jade = new(0.1f, 0.72f, 0.56f);

    private const float Thin = 1.3f, Thick = 2.4f, Inner = 3, Strand = 1.1f, DeepTrain = 7;

    private static readonly Vector3 Orange = new(0.9f, 0.42f, 0.1f), Magenta = new(0.75f, 0.2f, 0.55f), Red = new(0.7f, 0.22f, 0.18f), Blue = new(0.42f, 0.6f, 0.88f);

    public IEnumerable<(string Name, Mesh Mesh)> All() =>
        SideBySide.Select(chart.SystemLines, row => row.Read("way", way => Branch(row, way)))
            .Concat(SideBySide.Select(chart.Trains, row => row.Read("way", way => Train(row, way)))).SelectMany(meshes => meshes);

    private (string, Mesh)[] Branch(TableRow row, string way)
    {
        var name = Chart.SystemLine(row);
        switch (row["type"])
        {
            case "LuoMai":
                var branches = Chart.Branches(way).ConvertAll(branch => places.Line([.. branch.Select(places.Find)]));
                // The twin follows the same branches at 2.4 instead of 1.3, so it is the thicker
                // of the two; the twins of trains keep the size of their plain mesh.
                return [(name, new Pipes(Orange).AddOnBothSides(branches, Thin).ToMesh()), (name + Chart.Lit, new Pipes(Jade).AddOnBothSides(branches, Thick).ToMesh())];
            case "JingBie":
                // One Pipes is handed from branch to branch, so a row with several branches still
                // ends as a single mesh.
                return [(name, Chart.Branches(way).Aggregate(new Pipes(Magenta), (pipes, branch) => pipes.Add(places.Course(branch), Inner)).ToMesh())];
            case "JingJin":
                return [(name, new Pipes(Red, 4).AddOnBothSides(Bands(way).SelectMany(band => band.Strands), Strand).ToMesh())];
            case "PiBu":
                return [(name, SkinBand.Sheet(Bands(way), Blue))];
            default:
                throw new FormatException($"expected a line of the type LuoMai, JingBie, JingJin or PiBu, found \"{row["type"]}\"");
        }
    }

    private (string, Mesh)[] Train(TableRow row, string way)
    {
        var name = Chart.Train(row);
        if (!Chart.IsDeep(row))
        {
            // Both sheets come from the same bands, so the lit one has the shape of the plain one
            // and differs in colour.
            var bands = Bands(way);
            return [(name, SkinBand.Sheet(bands, Blue)), (name + Chart.Lit, SkinBand.Sheet(bands, Jade))];
        }
        var branches = Chart.Branches(way).ConvertAll(branch => places.Course(branch));
        return [(name, new Pipes(Blue, 10).AddOnBothSides(branches, DeepTrain).ToMesh()), (name + Chart.Lit, new Pipes(Jade, 10).AddOnBothSides(branches, DeepTrain).ToMesh())];
    }

    private List<SkinBand> Bands(string way) => Chart.Branches(way).ConvertAll(stations => new SkinBand(places, stations));
}
