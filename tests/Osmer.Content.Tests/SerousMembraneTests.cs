namespace Osmer.Content.Tests;

/// <summary>What the sacs of peritoneum and pleura hold and what they pass before, as surgeons have to know it.</summary>
public class SerousMembraneTests
{
    /// <summary>The shares of a part that must and may lie within a sac: parts are described a little into their neighbours.</summary>
    private const double Most = 0.7, Least = 0.1;

    [Theory]
    [InlineData("peritoneum", "liver gall_bladder stomach spleen small_bowel transverse_colon sigmoid_colon lesser_omentum greater_omentum transverse_mesocolon sigmoid_mesocolon mesentery")]
    public void A_sac_holds_what_it_lets_glide(string sac, string organs) =>
        Assert.Empty(Shares(sac, organs).Where(organ => organ.Within < Most));

    [Theory]
    [InlineData("peritoneum", "kidney_left kidney_right adrenal_left adrenal_right left_ureter right_ureter pancreas ascending_colon descending_colon aorta_abdominal cava_inferior "
        + "left_renal_vein right_renal_vein left_renal_artery right_renal_artery left_testicular_vein right_testicular_vein cisterna_chyli sympathetic_trunk psoas iliacus quadratus_lumborum "
        + "common_iliac_artery common_iliac_vein L3 bladder prostate rectus_abdominis transversus_abdominis diaphragm")]
    public void A_sac_leaves_out_what_it_only_covers(string sac, string others) =>
        Assert.Empty(Shares(sac, others).Where(other => other.Within > Least));

    private static IEnumerable<(string Part, double Within)> Shares(string sac, string parts)
    {
        var shape = CourseTests.Parts.Value[sac].Shape;
        return parts.Split(' ').Select(part => (part, CourseTests.PlacesOf(CourseTests.Parts.Value[part]).Average(place => shape.Distance(place) < 0 ? 1d : 0)));
    }
}
