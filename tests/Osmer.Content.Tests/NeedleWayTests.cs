using System.Numerics;

namespace Osmer.Content.Tests;

/// <summary>What a needle meets on its way into chest and belly, layer after layer.</summary>
public class NeedleWayTests
{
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
    [InlineData("heart", "before", "sternum pericardium heart", "left_lung_upper right_lung_middle")]
    [InlineData("cricothyroid_ligament", "before", "cricothyroid_ligament cricoid_cartilage pharynx", "thyroid_cartilage thyroid_gland cricothyroid")]
    [InlineData("trachea", "behind", "oesophagus trachea", "pericardium")]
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
        var way = side switch { "before" => -Vector3.UnitZ, "behind" => Vector3.UnitZ, "above" => -Vector3.UnitY, "the left" => -Vector3.UnitX, _ => Vector3.UnitX };
        var places = CourseTests.PlacesOf(CourseTests.Parts.Value[aim]).ToList();
        var middle = places.Aggregate(Vector3.Zero, (sum, place) => sum + place) / places.Count;
        var tip = places.MinBy(place => Vector3.Distance(place, middle));
        var expected = met.Split(' ');
        var found = from part in expected.Concat(spared.Split(' '))
                    let depth = DepthOf(part, tip - way * Start, way)
                    where depth < float.MaxValue
                    orderby depth
                    select part;
        Assert.Equal(expected, found);
    }

    private static float DepthOf(string part, Vector3 entry, Vector3 way)
    {
        var described = CourseTests.Parts.Value[part];
        for (var depth = 0f; depth < 2 * Start; depth += Step)
        {
            var place = entry + way * depth;
            if (described.Shape.Distance(place) < 0 || (described.Sides && described.Shape.Distance(place with { X = -place.X }) < 0)) return depth;
        }
        return float.MaxValue;
    }
}
