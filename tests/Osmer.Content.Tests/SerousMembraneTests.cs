using System.Numerics;

namespace Osmer.Content.Tests;

/// <summary>What the sacs of peritoneum and pleura hold and what they pass before, as surgeons have to know it.</summary>
public class SerousMembraneTests
{
    /// <summary>The shares of a part that must and may lie within a sac: parts are described a little into their neighbours.</summary>
    private const double Most = 0.7, Least = 0.1;

    [Theory]
    [InlineData("peritoneum", "liver gall_bladder stomach spleen small_bowel omental_bursa transverse_colon sigmoid_colon lesser_omentum greater_omentum transverse_mesocolon sigmoid_mesocolon mesentery")]
    [InlineData("left_pleura", "left_lung_upper left_lung_lower")]
    [InlineData("right_pleura", "right_lung_upper right_lung_middle right_lung_lower")]
    public void A_sac_holds_what_it_lets_glide(string sac, string organs) =>
        Assert.DoesNotContain(Shares(sac, organs), organ => organ.Within < Most);

    [Theory]
    [InlineData("peritoneum", "kidney_left kidney_right adrenal_left adrenal_right left_ureter right_ureter pancreas ascending_colon descending_colon aorta_abdominal cava_inferior "
        + "left_renal_vein right_renal_vein left_renal_artery right_renal_artery left_testicular_vein right_testicular_vein cisterna_chyli sympathetic_trunk psoas iliacus quadratus_lumborum "
        + "common_iliac_artery common_iliac_vein L3 bladder prostate rectus_abdominis transversus_abdominis diaphragm")]
    [InlineData("left_pleura", "pericardium oesophagus aorta_thoracic trachea spleen stomach kidney_left rib_5 rib_9 T8")]
    [InlineData("right_pleura", "pericardium oesophagus cava_superior azygos_vein liver kidney_right rib_5 rib_9 T8")]
    public void A_sac_leaves_out_what_it_only_covers(string sac, string others) =>
        Assert.DoesNotContain(Shares(sac, others), other => other.Within > Least);

    /// <summary>Where it clung to the organs instead of the wall, it would have dents and lumps.</summary>
    [Theory]
    [InlineData(980)]
    [InlineData(1020)]
    [InlineData(1060)]
    [InlineData(1100)]
    [InlineData(1160)]
    public void The_peritoneum_lines_the_wall_of_the_belly_in_one_soft_bow(float height)
    {
        const float Step = 6, SharpestBend = 2;
        var sac = CourseTests.Parts.Value["peritoneum"].Shape;
        var fronts = Enumerable.Range(-11, 23).Select(step => FrontAt(step * Step)).ToList();
        Assert.All(fronts.Zip(fronts.Skip(1), fronts.Skip(2)), row => Assert.InRange(row.First - 2 * row.Second + row.Third, -SharpestBend, SharpestBend));

        float FrontAt(float x)
        {
            var z = 130f;
            while (z > 0 && sac.Distance(new Vector3(x, height, z)) > 0) z -= 0.25f;
            return z;
        }
    }

    /// <summary>Each dome of the diaphragm has a height of its own; a sac that follows the other one's runs through the organ below.</summary>
    [Theory]
    [InlineData("left_pleura", "spleen stomach")]
    [InlineData("right_pleura", "liver")]
    public void The_pleura_ends_on_the_diaphragm(string sac, string below) => Assert.DoesNotContain(Shares(sac, below), organ => organ.Within > 0.01);

    /// <summary>Here a needle still opens the pleura, but meets no lung any more.</summary>
    [Theory]
    [InlineData("left_pleura", "left_lung_lower", "spleen")]
    [InlineData("right_pleura", "right_lung_lower", "liver")]
    public void The_pleura_goes_down_beside_what_lies_under_the_diaphragm(string sac, string lung, string organ)
    {
        const float Recess = 30;
        Assert.True(Lowest(sac) < Lowest(lung) - Recess, $"{sac} ends at {Lowest(sac)}, the lung at {Lowest(lung)}");
        Assert.True(Lowest(organ) < Lowest(lung) - Recess, $"{organ} ends at {Lowest(organ)}");

        static float Lowest(string part) => CourseTests.PlacesOf(CourseTests.Parts.Value[part]).Min(place => place.Y);
    }

    /// <summary>Seen from the side it is a sac, not an apron before the bowel: along the flank it reaches back round the colon. Behind, it leaves a window for what lies on the spine.</summary>
    [Theory]
    [InlineData(1040)]
    [InlineData(1080)]
    [InlineData(1130)]
    public void The_peritoneum_reaches_back_along_the_flanks_alone(float height)
    {
        const float Behind = 5, Flank = 98;
        var sac = CourseTests.Parts.Value["peritoneum"].Shape;
        var far = from x in Enumerable.Range(0, 120)
                  from side in (float[])[-1, 1]
                  where Enumerable.Range(0, 60).Any(z => sac.Distance(new Vector3(side * x, height, Behind - z)) < 0)
                  select side * x;
        Assert.Contains(far, x => x > Flank);
        Assert.Contains(far, x => x < -Flank);
        Assert.DoesNotContain(far, x => MathF.Abs(x) < 80);
    }

    private static IEnumerable<(string Part, double Within)> Shares(string sac, string parts)
    {
        var shape = CourseTests.Parts.Value[sac].Shape;
        return parts.Split(' ').Select(part => (part, CourseTests.PlacesOf(CourseTests.Parts.Value[part]).Average(place => shape.Distance(place) < 0 ? 1d : 0)));
    }
}
