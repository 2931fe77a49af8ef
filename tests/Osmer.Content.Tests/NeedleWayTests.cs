/*
 * Pushes a straight needle through the modelled body and checks which parts it enters, and in what
 * order. DepthOf walks along the needle and gives the depth at which a part is first met. Both
 * tests measure the expected and the spared parts together, drop those that are missed, sort the
 * rest by depth and compare them with the expected list. The first test aims at the middle of a
 * part along a main axis, using the parts shared by CourseTests; the second starts from a given
 * place in the wall, carried into the body's own posture.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>What a needle meets on its way into chest and belly, layer after layer.</summary>
public class NeedleWayTests
{
    /// <summary>
    /// The needle starts 180 mm before its aim and is followed for 360 mm, so parts up to 180 mm
    /// beyond the aim count as met too.
    /// </summary>
    private const float Start = 180, Step = 0.5f;

    /// <summary>The needle goes through the middle of the first part, from the side that is named. Of the parts it meets the listed ones in their order, and none of those that it must spare.</summary>
    [Theory]
    [InlineData("kidney_right", "behind", "iliocostalis kidney_right peritoneum", "right_pleura")]
    [InlineData("kidney_left", "behind", "iliocostalis kidney_left peritoneum", "left_pleura")]
    [InlineData("kidney_right", "before", "peritoneum kidney_right", "right_pleura")]
    [InlineData("adrenal_left", "behind", "diaphragm adrenal_left peritoneum", "left_lung_lower")]
    [InlineData("spleen", "the left", "left_pleura diaphragm peritoneum spleen", "left_lung_lower")]
    [InlineData("liver", "the right", "right_pleura diaphragm peritoneum liver", "right_lung_lower")]
    [InlineData("left_lung_lower", "the left", "serratus_anterior left_pleura left_lung_lower", "diaphragm")]
    [InlineData("heart", "before", "pericardium heart", "left_lung_upper right_lung_middle")]
    [InlineData("cricothyroid_ligament", "before", "cricothyroid_ligament cricoid_cartilage pharynx", "thyroid_cartilage thyroid_gland cricothyroid")]
    [InlineData("bladder", "above", "peritoneum bladder prostate", "rectum")]
    [InlineData("prostate", "behind", "rectum prostate", "peritoneum")]
    [InlineData("pancreas", "before", "peritoneum pancreas", "kidney_left")]
    [InlineData("gall_bladder", "before", "transversus_abdominis peritoneum gall_bladder", "right_pleura")]
    [InlineData("ascending_colon", "behind", "ascending_colon peritoneum", "kidney_right")]
    [InlineData("descending_colon", "behind", "descending_colon peritoneum", "small_bowel")]
    [InlineData("omental_bursa", "before", "peritoneum omental_bursa", "transverse_colon")]
    [InlineData("aorta_abdominal", "before", "peritoneum duodenum aorta_abdominal", "kidney_left")]
    [InlineData("cava_inferior", "before", "peritoneum pancreas cava_inferior", "stomach")]
    [InlineData("psoas", "before", "peritoneum psoas", "kidney_left")]
    public void A_needle_meets_layer_after_layer(string aim, string side, string met, string spared)
    {
        // The side names where the needle comes from, and the vector points the other way: from
        // before, where Z is high, it travels towards -Z. The last arm takes "the right", but also
        // any misspelt side.
        var way = side switch { "before" => -Vector3.UnitZ, "behind" => Vector3.UnitZ, "above" => -Vector3.UnitY, "the left" => -Vector3.UnitX, _ => Vector3.UnitX };
        var places = CourseTests.PlacesOf(CourseTests.Parts.Value[aim]).ToList();
        var middle = places.Aggregate(Vector3.Zero, (sum, place) => sum + place) / places.Count;
        // The mean of a curved or hollow part can lie outside it. Taking the part's own place
        // nearest to the mean keeps the needle aimed at the part.
        var tip = places.MinBy(place => Vector3.Distance(place, middle));
        var expected = met.Split(' ');
        // A spared part that is met stays in the result and makes it differ from the expected
        // list, just as a missed or misplaced layer does. The sort is stable, so two parts entered
        // at the same sample keep the order in which they are listed.
        var found = from part in expected.Concat(spared.Split(' '))
                    let depth = DepthOf(CourseTests.Parts.Value[part], tip - way * Start, way, 2 * Start)
                    where depth < float.MaxValue
                    orderby depth
                    select part;
        Assert.Equal(expected, found);
    }

    /// <summary>What surgeons and anaesthetists do, on the body as it stands. A place in the wall is given as it is described, with the way from there and how deep the needle goes.</summary>
    [Theory]
    [InlineData("drains the left chest in the fifth space", 129, 1296, 12, -1, 0, 0, 30, "serratus_anterior left_pleura left_lung_upper", "diaphragm latissimus_dorsi")]
    [InlineData("drains the right chest in the fifth space", -129, 1296, 12, 1, 0, 0, 30, "serratus_anterior right_pleura right_lung_middle", "diaphragm latissimus_dorsi")]
    [InlineData("lets out air in the second space", 64, 1350, 56, 0, 0, -1, 30, "pectoralis_sternal left_pleura left_lung_upper", "internal_thoracic_artery axillary_vein")]
    [InlineData("draws fluid in the eighth space", -86, 1250, -74, 0, 0, 1, 25, "latissimus_dorsi right_pleura right_lung_lower", "diaphragm liver")]
    [InlineData("meets no lung in the tenth space", -76, 1190, -66, 0, 0, 1, 18, "latissimus_dorsi right_pleura diaphragm", "right_lung_lower kidney_right")]
    [InlineData("reaches the heart below the breastbone", 12, 1218, 84, 0.45, 0.6, -0.7, 65, "linea_alba diaphragm pericardium heart", "left_pleura left_lung_upper peritoneum liver stomach")]
    [InlineData("reaches the heart beside the breastbone", 22, 1277, 74, 0, 0, -1, 30, "transversus_thoracis pericardium heart", "left_pleura left_lung_upper internal_thoracic_artery")]
    [InlineData("meets the great vessels behind the breastbone", 0, 1332, 62, 0, 0, -1, 40, "sternum pericardium ascending_aorta", "left_lung_upper right_lung_upper left_pleura right_pleura")]
    [InlineData("takes a piece of the liver", -128, 1184, 10, 1, 0, 0, 40, "external_oblique right_pleura diaphragm peritoneum liver", "right_lung_lower gall_bladder kidney_right")]
    [InlineData("reaches the gall bladder through the liver", -118, 1162, 40, 1, 0, 0.5, 60, "diaphragm peritoneum liver gall_bladder", "right_pleura right_lung_lower ascending_colon")]
    [InlineData("takes a piece of the left kidney", 84, 1092, -60, 0, 0, 1, 90, "latissimus_dorsi iliocostalis kidney_left", "left_pleura diaphragm descending_colon spleen")]
    [InlineData("finds the vein in the neck", 33, 1432, 40, 0, -0.3, -1, 40, "platysma sternocleidomastoid jugular_vein", "carotid left_pleura")]
    [InlineData("finds the vein behind the collarbone", 84, 1384, 34, -34, 24, -18, 42, "subclavius subclavian_vein", "subclavian left_pleura")]
    [InlineData("finds the vein in the groin", 56, 872, 120, 0, 0, -1, 28, "femoral_vein", "femoral_artery femoral_nerve")]
    [InlineData("draws fluid from the belly", 75, 1005, 110, 0, 0, -1, 31, "external_oblique internal_oblique transversus_abdominis peritoneum", "inferior_epigastric_artery rectus_abdominis")]
    [InlineData("opens the stomach", 45, 1140, 112, 0, 0, -1, 45, "rectus_abdominis peritoneum stomach", "liver transverse_colon")]
    [InlineData("reaches the windpipe through the gullet", 0, 1384, -14, 0, 0, 1, 40, "oesophagus trachea", "pericardium")]
    [InlineData("opens the windpipe", 0, 1416, 50, 0, 0, -1, 60, "trachea oesophagus", "thyroid_gland cricoid_cartilage left_brachiocephalic_vein")]
    [InlineData("draws fluid from the spine", 0, 1053, -60, 0, 0.05, 1, 66, "supraspinous_ligament interspinous_ligaments spinal_dura cauda_equina", "spinal_cord")]
    [InlineData("finds the appendix's root", -74, 960, 100, 0, 0, -1, 50, "external_oblique internal_oblique transversus_abdominis peritoneum caecum", "inferior_epigastric_artery small_bowel")]
    [InlineData("empties the bladder", 0, 884, 112, 0, -0.45, -1, 45, "linea_alba bladder", "peritoneum small_bowel")]
    public void A_needle_finds_its_aim(string purpose, float x, float y, float z, float alongX, float alongY, float alongZ, float deep, string met, string spared)
    {
        const float Before = 40;
        // Depth is counted in millimetres only if the way has unit length. The row for the vein
        // behind the collarbone gives (-34, 24, -18), about 45 long; left as it is, each
        // half-millimetre step would jump more than 22 mm.
        var way = Vector3.Normalize(new Vector3(alongX, alongY, alongZ));
        // The place is moved from the described body into the standing one, while the way is used
        // as given. Backing off by 40 mm lets layers that lie before the place be met as well; a
        // needle with deep = 30 is followed for 70 mm in all.
        var entry = Standing.Value.Posture.Moved(new Vector3(x, y, z)) - way * Before;
        var expected = met.Split(' ');
        var found = from part in expected.Concat(spared.Split(' '))
                    let depth = DepthOf(StandingParts.Value[part], entry, way, Before + deep)
                    where depth < float.MaxValue
                    orderby depth
                    select part;
        // Compared by hand rather than with Assert.Equal so that a failure names the purpose and
        // the layers that were really met.
        Assert.True(expected.SequenceEqual(found), $"A needle that {purpose} meets {string.Join(' ', found)}");
    }

    /// <summary>
    /// Kept in its posture, unlike the body in HeartTests, which is taken back to its described
    /// form; the parts below must come from this same description to fit the moved entry.
    /// </summary>
    private static readonly Lazy<Description> Standing = new(() => Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")));

    /// <summary>
    /// Parts are looked up by name, so two parts of one name would throw here, and a misspelt name
    /// in a row throws at the lookup.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Part>> StandingParts = new(() => Standing.Value.Parts.ToDictionary(part => part.Name));

    private static float DepthOf(Part part, Vector3 entry, Vector3 way, float deepest)
    {
        // Gives the first sample inside the part, not the exact surface: a part that begins at
        // 10.2 mm is reported at 10.5, and one thinner than half a millimetre can be missed. The
        // end of the range is not sampled.
        for (var depth = 0f; depth < deepest; depth += Step)
        {
            var place = entry + way * depth;
            // A part with Sides is tested at the mirrored place too, with X negated, so its one
            // shape serves for both halves of the body.
            if (part.Shape.Distance(place) < 0 || (part.Sides && part.Shape.Distance(place with { X = -place.X }) < 0)) return depth;
        }
        // Marks a miss; the callers filter on this very value before they sort.
        return float.MaxValue;
    }
}
