/*
 * Sends straight lines through the modelled heart and measures how much muscle they cross. Place
 * turns written coordinates into vectors, and WallBetween samples the line between two of them. A
 * way for blood must cross no muscle, while the walls between the halves and around the ventricles
 * must keep within limits of thickness. Body and heart are read lazily and shared by the tests, so
 * the content is loaded once.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Goes through the heart as blood does, and measures its walls.</summary>
public class HeartTests
{
    private const float Step = 0.3f;

    private static readonly Lazy<Description> Body = new(() => Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")).Described);

    private static readonly Lazy<Shape> Heart = new(() => Body.Value.Parts.Find(part => part.Name == "heart")!.Shape);

    [Theory]
    [InlineData("superior vena cava to right atrium", "-26.6 1318 20; -24 1295 20")]
    [InlineData("inferior vena cava to right atrium", "-24 1256 11.4; -24 1272 14; -23 1288 20")]
    [InlineData("coronary sinus to right atrium", "-8 1280 5; -18 1281 14")]
    [InlineData("right atrium to right ventricle", "-22 1287 24; -13 1278 34; -2 1271 46")]
    [InlineData("right ventricle to pulmonary trunk", "-2 1271 47; 3 1284 48; 9 1296 48; 14.6 1307 43.4; 15.8 1320 38")]
    [InlineData("left upper pulmonary vein to left atrium", "42 1312.6 -3.8; 33 1309.4 0.4; 22 1306 2")]
    [InlineData("left lower pulmonary vein to left atrium", "42 1293.8 -6; 33 1298.6 -1.4; 22 1301 1")]
    [InlineData("right upper pulmonary vein to left atrium", "-22 1310 -0.8; -13 1307.6 0.2; 0 1305 1")]
    [InlineData("right lower pulmonary vein to left atrium", "-22 1293.4 -3.9; -13 1296.6 -1.6; 0 1300 1")]
    [InlineData("left atrium to left ventricle", "12 1303 3; 19 1291 12; 27 1274 24")]
    [InlineData("left ventricle to aorta", "27 1274 28; 8 1294 27; -1.8 1308 29.2; -6 1316 31.8")]
    public void Blood_finds_its_way_open(string way, string places)
    {
        var points = places.Split(';').Select(Place).ToList();
        Assert.All(points.Zip(points.Skip(1)), piece => Assert.True(WallBetween(piece.First, piece.Second) == 0, $"{way} is shut between {piece.First} and {piece.Second}"));
    }

    [Fact]
    public void Nothing_runs_from_one_half_to_the_other_and_the_left_ventricle_has_thrice_the_wall_of_the_right()
    {
        // The oval fossa is the thinnest place between the atria.
        foreach (var place in (string[])["-8.8 1295.1 13.2", "-7 1289 17", "-11 1300 10"]) Assert.InRange(WallBetween(Place(place) - Across, Place(place) + Across), 1.5f, 8);
        foreach (var place in (string[])["7 1276 42", "8 1268 42", "14 1256 42"]) Assert.InRange(WallBetween(Place(place), new(32, Place(place).Y, 26)), 6, 14);
        // Each line starts inside a chamber and ends beyond its wall, so the whole thickness is
        // counted. A right wall of 4 mm would ask for a left one of 9.2 to 14.8 mm.
        var (right, left) = (WallBetween(new(-2, 1262, 50), new(-2, 1262, 70)), WallBetween(new(34, 1280, 30), new(68, 1287, 40)));
        Assert.InRange(left / right, 2.3f, 3.7f);
    }

    /// <summary>Through the wall between the atria.</summary>
    private static Vector3 Across { get; } = Vector3.Normalize(new(0.78f, 0.39f, -0.48f)) * 6;

    /// <summary>Millimetres of muscle on the straight way.</summary>
    private static float WallBetween(Vector3 from, Vector3 to)
    {
        // Counts the samples inside the muscle and multiplies them by their spacing. A line of
        // 23.1 mm has 77 samples, the first at its start; the end itself is not sampled, and
        // muscle thinner than 0.3 mm can slip between two.
        var length = Vector3.Distance(from, to);
        return Enumerable.Range(0, (int)(length / Step)).Count(step => Heart.Value.Distance(Body.Value.MovedWith("heart", Vector3.Lerp(from, to, step * Step / length))) < 0) * Step;
    }

    /// <summary>
    /// Reads three numbers with a decimal point whatever the machine's culture. Another count of
    /// numbers gives the zero point instead of an exception.
    /// </summary>
    private static Vector3 Place(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray() is [var x, var y, var z] ? new(x, y, z) : default;
}
