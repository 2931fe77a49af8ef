/*
 * Checks the order in which blood passes through vessels, first on a few made-up curves and then
 * on the sample body. Follow turns curves into vessels whose rows run along with the count from
 * the start, each row being x, y, z and radius. Before is the index, in the same list, of the
 * vessel that one hangs on, and is negative where there is none. The tests on the sample body walk
 * these indices back to compare neighbours.
 */
using System.Numerics;
using Osmer.Content.Blood;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Follows the blood from the heart through the arteries, and through the veins back to it.</summary>
public class BloodTreeTests
{
    private const string Arteries = "XueYe_TiDongMai", Veins = "XueYe_TiJingMai";

    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");
    /// <summary>
    /// Static fields are set in the order they are written, so Content has to stand above this one.
    /// </summary>
    private static readonly Circulation Blood =
        Circulation.In(Content, Description.Read(Path.Combine(Content, "body")), PartNames.Read(Path.Combine(Content, "body")))!;

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void Pulses_count_on_from_the_trunk_into_a_branch_that_is_described_the_other_way_round(int sign)
    {
        // The branch is handed over first, and written from its tip towards the trunk. Blood goes
        // 100 mm up the trunk and 100 mm out to the tip at x = 100, so the count there has to be
        // 200.
        List<float[]> trunk = Curve.Through([[0, 0, 0, 2], [0, 200, 0, 2]]), branch = Curve.Through([[100, 100, 0, 2], [0, 100, 0, 2]]);
        var blood = BloodTree.Fill(BloodTree.Follow([branch, trunk], [Vector3.Zero]), sign * BloodTree.PulseLength, Vector3.One);

        var tip = Array.IndexOf(blood.Positions, blood.Positions.MaxBy(point => point.X));
        Assert.Equal(sign * 200, blood.Textures[tip].X * BloodTree.PulseLength, tolerance: 12f);
    }

    [Fact]
    public void A_valve_takes_over_exactly_the_blood_that_it_would_stop()
    {
        var vessel = BloodTree.Follow([Curve.Through([[0, 0, 0, 2], [0, 200, 0, 2]])], [Vector3.Zero]).Single();
        // Outside the valve the blood reaches from 0 to 90 and from 110 to 200, within it from 90
        // to 110. Together they cover the vessel without a gap or an overlap.
        Assert.Equal([(0, 90), (90, 110), (110, 200)], vessel.Pieces(new(0, 100, 0), 10, isWithin: false).Concat(vessel.Pieces(new(0, 100, 0), 10, isWithin: true))
            .Select(piece => (MathF.Round(piece.Rows[0][1]), MathF.Round(piece.Rows[^1][1]))).Order());
    }

    [Fact]
    public void Blood_enters_a_vessel_from_its_trunk_though_a_thin_arch_to_its_far_end_is_nearer()
    {
        List<float[]> trunk = Curve.Through([[0, 0, 0, 4], [0, 300, 0, 4]]), arch = Curve.Through([[0, 50, 0, 0.8f], [30, 50, 0, 0.8f]]);
        var branch = Curve.Through([[30, 50, 0, 3], [30, 250, 0, 3], [0, 250, 0, 3]]);
        var vessels = BloodTree.Follow([trunk, arch, branch], [Vector3.Zero]);
        // Through the arch the branch's first point is only 50 + 30 = 80 mm from the heart,
        // through the trunk its last one is 250. The trunk has to win all the same, so the rows
        // are turned round to begin at y = 250, and Before is 0, the trunk's place in the list.
        Assert.Equal((250, 0), (vessels[2].Rows[0][1], vessels[2].Before));
    }

    /// <summary>Blood that ran backwards, through an arch or a sinus, would come from a vessel much thinner than the next one. Only the cavernous sinus is such a lake.</summary>
    [Theory]
    [InlineData(Arteries)]
    [InlineData(Veins)]
    public void No_great_vessel_hangs_on_a_thin_one(string stream)
    {
        var vessels = Blood.Follow(stream).ToList();
        // A vessel of radius 3 needs at least 3 / 1.6 ≈ 1.9 where it leaves the one before.
        // Vessels up to 2.5 are not judged.
        Assert.Empty(vessels.Where(vessel => vessel.Part != "cavernous_sinus" && Widest(vessel.Blood) is > 2.5f and var width && width > 1.6f * WidthBefore(vessel.Blood))
            .Select(vessel => $"{vessel.Part} hangs on {vessels[vessel.Blood.Before].Part}"));

        static float Widest(BloodVessel vessel) => vessel.Rows.Max(row => row[3]);

        // Measured at the row of the trunk nearest to the vessel's beginning, since a trunk may be
        // wide elsewhere. A vessel that hangs on nothing gets the largest number, so it is never
        // reported.
        float WidthBefore(BloodVessel vessel) => vessel.Before < 0
            ? float.MaxValue
            : vessels[vessel.Before].Blood.Rows.MinBy(row => Vector3.DistanceSquared(Curve.Point(row), Curve.Point(vessel.Rows[0])))![3];
    }

    [Fact]
    public void The_portal_vein_empties_into_the_liver_with_each_of_its_branches()
    {
        var liver = Description.Read(Path.Combine(Content, "body")).Parts.Find(part => part.Name == "liver")!.Shape;
        var branches = Blood.Follow(Veins).Where(vessel => vessel.Part == "portal_vein").Select(vessel => vessel.Blood.Rows).ToList();
        Assert.NotEmpty(branches);
        // Rows begin at the liver's end here, so the first one has to lie within the liver and be
        // thinner than the last.
        Assert.All(branches, rows => Assert.True(liver.Distance(Curve.Point(rows[0])) < 0 && rows[0][3] < rows[^1][3], $"it begins at {Curve.Point(rows[0]):0}"));
    }

    /// <summary>Each line names vessels in their order from the heart, or for the last ones from the liver.</summary>
    [Theory]
    [InlineData(Arteries, "aorta_ascending arch_branches carotid internal_carotid middle_cerebral_artery")]
    [InlineData(Arteries, "aorta_ascending brachiocephalic_trunk")]
    [InlineData(Arteries, "arch_branches subclavian vertebral_artery basilar_artery posterior_cerebral_artery")]
    [InlineData(Arteries, "carotid external_carotid facial_artery")]
    [InlineData(Arteries, "subclavian axillary_artery brachial_artery deep_brachial_artery")]
    [InlineData(Arteries, "brachial_artery radial_artery deep_palmar_arch")]
    [InlineData(Arteries, "brachial_artery ulnar_artery superficial_palmar_arch")]
    [InlineData(Arteries, "aorta_ascending aorta_thoracic aorta_abdominal superior_mesenteric_artery")]
    [InlineData(Arteries, "aorta_abdominal common_iliac_artery external_iliac_artery femoral_artery popliteal_artery anterior_tibial_artery dorsalis_pedis_artery")]
    [InlineData(Veins, "cava_superior left_brachiocephalic_vein")]
    [InlineData(Veins, "jugular_vein sigmoid_sinus transverse_sinus superior_sagittal_sinus")]
    [InlineData(Veins, "subclavian_vein axillary_vein arm_veins")]
    [InlineData(Veins, "cava_inferior common_iliac_vein")]
    [InlineData(Veins, "external_iliac_vein femoral_vein popliteal_vein small_saphenous_vein")]
    [InlineData(Veins, "portal_vein splenic_vein")]
    public void The_vessels_follow_each_other(string stream, string order)
    {
        var vessels = Blood.Follow(stream).ToList();
        var names = order.Split(' ');
        // A part can consist of several vessels, so it is enough that one vessel of the second
        // part hangs on one of the first. The line is checked link by link, not as one unbroken
        // path.
        Assert.All(names.Zip(names.Skip(1)), pair =>
            Assert.Contains(vessels, vessel => vessel.Part == pair.Second && vessel.Blood.Before >= 0 && vessels[vessel.Blood.Before].Part == pair.First));
    }
}
