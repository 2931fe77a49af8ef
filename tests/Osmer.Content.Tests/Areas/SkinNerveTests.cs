/*
 * Takes a place that was read off roughly, lets it settle on the named piece of skin, and asks
 * which nerve's field covers it there. The fields come from the rows of type PSJ in the table, in
 * their order, and where several hold the place the last one counts. Body and fields are read once
 * and shared by the cases.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Areas;

/// <summary>Places on the skin and the nerve that a doctor expects there.</summary>
public class SkinNerveTests
{
    private static readonly Lazy<Description> Body = new(() => Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")));

    /// <summary>As the view lays them, the later one on top.</summary>
    private static readonly Lazy<List<Area>> Fields = new(() =>
    [
        .. File.ReadLines(Path.Combine(SampleContentTests.Root(), "content", "tables", "veva_bzjg.csv"))
            .Select(line => line.Split(',')).Where(cells => cells.Length > 1 && cells[1] == "PSJ")
            .SelectMany(cells => cells[0].Split(' ')).Select(name => Body.Value.Areas[name]),
    ]);

    /// <summary>
    /// The first text only serves the failure message; then come the piece of skin, x, y and z in
    /// millimetres, and the area's name without its nerve_ in front. Neighbouring cases pin down
    /// borders: on the ring finger x = 218 belongs to ulnar_hand and x = 228 to median_tips, so the
    /// border has to run within these 10 mm.
    /// </summary>
    [Theory]
    [InlineData("perineum", "skin_thigh", "0 786 20", "pudendal")]
    [InlineData("perineum in its own piece", "skin_perineum", "4 788 40", "pudendal")]
    [InlineData("beside the anus", "skin_thigh", "12 806 -56", "pudendal")]
    [InlineData("back of the genitals", "skin_perineum", "4 795 70", "pudendal")]
    [InlineData("root of the genitals", "skin_pubic", "10 856 118", "ilioinguinal")]
    [InlineData("crease of the groin, inner end", "skin_belly", "50 872 118", "ilioinguinal")]
    [InlineData("crease of the groin, outer end", "skin_belly", "104 925 100", "ilioinguinal")]
    [InlineData("below the middle of the groin", "skin_thigh", "82 850 120", "genitofemoral")]
    [InlineData("above the pubis", "skin_belly", "20 915 118", "iliohypogastric")]
    [InlineData("flank above the hip", "skin_belly", "150 1000 30", "intercostal_side")]
    [InlineData("outer side of the thigh", "skin_thigh", "162 760 40", "femoral_side")]
    [InlineData("outer side of the knee", "skin_knee", "129 476 20", "femoral_side")]
    [InlineData("front of the knee", "skin_knee", "85 460 105", "femoral_front")]
    [InlineData("hollow of the knee", "skin_knee", "80 455 -10", "femoral_back")]
    [InlineData("sacrum", "skin_thigh", "8 930 -85", "middle_clunial")]
    [InlineData("upper calf, outer side", "skin_lower_leg", "125 340 40", "lateral_sural")]
    [InlineData("inner ankle", "skin_lower_leg", "58 120 40", "saphenous")]
    [InlineData("above the outer ankle, in front", "skin_lower_leg", "110 125 58", "superficial_fibular")]
    [InlineData("outer border of the foot", "skin_foot", "131 14 64", "sural")]
    [InlineData("sole below the little toe's ball", "skin_foot", "143 0 163", "lateral_plantar")]
    [InlineData("sole below the great toe's ball", "skin_foot", "90 0 205", "medial_plantar")]
    [InlineData("heel", "skin_foot", "76 0 -5", "calcaneal")]
    [InlineData("back of the upper arm", "skin_shoulder", "205 1189 -31", "radial_arm")]
    [InlineData("over the deltoid", "skin_shoulder", "234 1345 28", "axillary")]
    [InlineData("ball of the thumb", "skin_hand", "285 770 66", "median_palm")]
    [InlineData("middle of the palm", "skin_hand", "248 758 55", "median_palm")]
    [InlineData("palm below the little finger", "skin_hand", "213 756 53", "ulnar_hand")]
    [InlineData("front of the little finger", "skin_hand", "201 721 60", "ulnar_hand")]
    [InlineData("ring finger, half beside the little one", "skin_hand", "218 707 66", "ulnar_hand")]
    [InlineData("ring finger, half beside the middle one", "skin_hand", "228 708 66", "median_tips")]
    [InlineData("back of the index finger's end", "skin_hand", "261 691 62", "median_tips")]
    [InlineData("back of the hand below the index finger", "skin_hand", "261 765 17", "radial_hand")]
    [InlineData("back of the hand below the little finger", "skin_hand", "213 763 18", "ulnar_hand")]
    [InlineData("back of the thumb", "skin_hand", "289 758 39", "radial_hand")]
    [InlineData("back of the head", "skin_back_of_head", "36 1585 -83", "greater_occipital")]
    [InlineData("forehead", "skin_face", "28 1644 88", "ophthalmic")]
    public void Skin_belongs_to_the_nerve_that_feels_there(string place, string piece, string at, string nerve)
    {
        var skin = Body.Value.Parts.Single(part => part.Name == piece);
        var numbers = Array.ConvertAll(at.Split(' '), text => float.Parse(text, CultureInfo.InvariantCulture));
        var (point, normal) = (new Vector3(numbers), Vector3.Zero);
        // Each step goes nine tenths of the distance along the normal, inwards from outside and
        // outwards from within, where the distance is negative. Where the distance is true, 20 mm
        // shrink to 2, then to 0.2. The normal is taken anew each time, as it turns on curved
        // skin, and the last one is used for the zone below.
        for (var step = 0; step < 12; step++)
        {
            normal = Vector3.Normalize(new(Rise(Vector3.UnitX), Rise(Vector3.UnitY), Rise(Vector3.UnitZ)));
            point -= normal * skin.Shape.Distance(point) * 0.9f;
        }
        // Settling could end on a fold or a side far from the place that was written down, and the
        // nerve found there would say nothing about the case.
        Assert.True(Vector3.Distance(point, new Vector3(numbers)) < 25, $"{place}: the skin lies at {point:0}, far from the place that was meant");
        // A field without a zone on this piece gives null, and null is not below 0, so it is
        // passed over. If no field holds the point, the name is null and the comparison fails.
        Assert.Equal($"nerve_{nerve}", Fields.Value.FindLast(field => field.Zones.GetValueOrDefault(skin)?.Distance(point, normal) < 0)?.Name);

        // Reads the point as it stands at the moment of the call, so the three rises have to be
        // taken before the step moves it. Their common factor of 2 mm vanishes when the normal is
        // scaled to length 1.
        float Rise(Vector3 way) => skin.Shape.Distance(point + way) - skin.Shape.Distance(point - way);
    }
}
