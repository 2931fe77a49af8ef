/*
 * Checks the described body by measuring it: whether parts pass, cover, pierce or close one
 * another as they should. Some tests ask the shapes for their signed distance, which is negative
 * inside, others build meshes and count where a straight line crosses them. Lengths are
 * millimetres, with X growing to the body's left, Y upwards and Z to the front. PlacesOf turns a
 * part into sample points, LengthTo measures from such a point to another shape, Keeps judges the
 * point and IsTrue the whole part. The description is read once and shared, so no test may change
 * it.
 */
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Courses that students learn, as the body's description has them: whoever moves a part learns here what it passed on the right side.</summary>
public class CourseTests
{
    /// <summary>How far a straight line from one part looks for the other.</summary>
    private const float Sight = 120;

    /// <summary>What lies no farther from the surface than this is near.</summary>
    private const float Nearness = 8;

    /// <summary>The share of the way that must be true: where two parts touch, a few millimetres run in the other's edge.</summary>
    private const double Share = 0.8;

    /// <summary>
    /// Read on first use and then shared by the cases, because reading the whole description for
    /// each of them would be slow.
    /// </summary>
    private static readonly Lazy<Description> Body = new(() => Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")));

    /// <summary>
    /// Finds a part by its name in the description. Two parts of the same name would make
    /// ToDictionary throw, and each test that uses it would fail.
    /// </summary>
    internal static readonly Lazy<Dictionary<string, Part>> Parts = new(() => Body.Value.Described.Parts.ToDictionary(part => part.Name));

    /// <summary>Where one part lies beside another one, wherever straight lines lead from one to the other, between two heights.
    /// "hooks under" asks for one such place only. A part with two sides is looked at on both of them.</summary>
    [Theory]
    [InlineData("left_vagus_nerve", "left of", "aorta_ascending", 1352, 1372)]
    [InlineData("left_vagus_nerve", "behind", "trachea", 1308, 1326)]
    [InlineData("right_vagus_nerve", "behind", "trachea", 1318, 1338)]
    [InlineData("left_recurrent_laryngeal_nerve", "hooks under", "aorta_ascending")]
    [InlineData("right_recurrent_laryngeal_nerve", "hooks under", "subclavian")]
    [InlineData("right_recurrent_laryngeal_nerve", "near", "trachea", 1395, 1436)]
    [InlineData("left_phrenic_nerve", "before", "trachea", 1290, 1340)]
    [InlineData("right_pulmonary_artery", "behind", "cava_superior")]
    [InlineData("trachea", "before", "oesophagus", 1350, 1430)]
    [InlineData("aorta_ascending", "left of", "trachea", 1358, 1372)]
    [InlineData("lymph_trunk", "before", "T9")]
    [InlineData("subclavian", "behind", "anterior_scalene")]
    [InlineData("subclavian_vein", "before", "anterior_scalene")]
    [InlineData("clavicle", "above", "sternum")]
    [InlineData("sternothyroid", "behind", "clavicle", 1380, 1400)]
    [InlineData("kidney_right", "behind", "liver")]
    [InlineData("adrenal_right", "behind", "liver")]
    [InlineData("pancreas", "before", "cava_inferior")]
    [InlineData("portal_vein", "before", "cava_inferior")]
    [InlineData("bile_duct", "before", "cava_inferior")]
    [InlineData("left_renal_vein", "before", "aorta_abdominal")]
    [InlineData("left_renal_vein", "behind", "superior_mesenteric_artery")]
    [InlineData("superior_mesenteric_artery", "before", "duodenum")]
    [InlineData("right_renal_artery", "behind", "cava_inferior")]
    [InlineData("left_ureter", "behind", "left_testicular_vein", 980, 1090)]
    [InlineData("median_nerve", "behind", "wrist_retinaculum", 832, 847)]
    [InlineData("median_nerve", "before", "flexor_digitorum_profundus", 920, 1040)]
    [InlineData("suprascapular_nerve", "below", "transverse_scapular_ligament")]
    [InlineData("suprascapular_artery", "above", "transverse_scapular_ligament")]
    [InlineData("ulnar_nerve", "behind", "humerus", 1100, 1130)]
    [InlineData("radial_nerve", "near", "humerus", 1220, 1280)]
    [InlineData("femoral_artery", "before", "adductor_longus", 690, 800)]
    [InlineData("femoral_artery", "behind", "sartorius", 690, 800)]
    [InlineData("popliteal_artery", "before", "gastrocnemius_medial", 390, 440)]
    [InlineData("tibial_nerve", "behind", "tibia", 120, 380)]
    [InlineData("fibular_nerve", "outside", "fibula", 380, 400)]
    [InlineData("anterior_femoral_cutaneous_branches", "before", "rectus_femoris", 600, 780)]
    [InlineData("serratus_posterior_inferior", "behind", "longissimus", 1110, 1190)]
    [InlineData("latissimus_dorsi", "behind", "iliocostalis", 1100, 1290)]
    [InlineData("trapezius_lower", "behind", "longissimus")]
    [InlineData("rhomboid", "behind", "iliocostalis")]
    [InlineData("accessory_nerve", "behind", "rhomboid", 1370, 1396)]
    [InlineData("lingual_nerve", "outside", "hyoglossus")]
    [InlineData("lingual_nerve", "inside", "mandible", 1495, 1520)]
    [InlineData("buccal_nerve", "outside", "buccinator")]
    [InlineData("buccinator", "inside", "mandible", 1520, 1550)]
    [InlineData("lower_incisor_1", "near", "inferior_alveolar_nerve", 1490, 1502)]
    [InlineData("lower_incisor_2", "near", "inferior_alveolar_nerve", 1490, 1502)]
    [InlineData("septal_cartilage", "before", "ethmoid")]
    [InlineData("tectorial_membrane", "before", "spinal_dura", 1508, 1535)]
    [InlineData("hypoglossal_nerve", "inside", "digastric")]
    [InlineData("abducent_nerve", "outside", "internal_carotid", 1577, 1583)]
    [InlineData("depressor_anguli", "before", "depressor_labii")]
    [InlineData("facial_nerve", "outside", "retromandibular_vein")]
    [InlineData("superficial_temporal_artery", "before", "ear", 1552, 1600)]
    [InlineData("superficial_temporal_vein", "before", "ear", 1552, 1600)]
    [InlineData("auriculotemporal_nerve", "before", "ear", 1552, 1600)]
    [InlineData("diaphragm", "behind", "transversus_abdominis", 1160, 1200)]
    [InlineData("diaphragm", "before", "psoas", 1150, 1170)]
    [InlineData("diaphragm", "before", "quadratus_lumborum", 1152, 1170)]
    [InlineData("descending_colon", "before", "kidney_left", 1095, 1125)]
    [InlineData("pericardium", "behind", "sternum")]
    [InlineData("pectoralis_minor", "behind", "pectoralis_sternal", 1290, 1330)]
    [InlineData("psoas_minor", "before", "psoas", 960, 1150)]
    [InlineData("transversus_abdominis", "behind", "rectus_abdominis")]
    [InlineData("longissimus", "behind", "quadratus_lumborum")]
    [InlineData("prostate", "before", "rectum")]
    [InlineData("bile_duct", "behind", "duodenum")]
    [InlineData("gastroduodenal_artery", "behind", "duodenum")]
    [InlineData("spermatic_cord", "above", "inguinal_ligament")]
    [InlineData("long_thoracic_nerve", "outside", "serratus_anterior", 1230, 1370)]
    [InlineData("internal_thoracic_artery", "before", "transversus_thoracis", 1255, 1340)]
    [InlineData("deep_palmar_arch", "behind", "finger_flexor_tendons")]
    [InlineData("anterior_tibial_artery", "behind", "ankle_retinaculum", 92, 108)]
    [InlineData("deep_fibular_nerve", "behind", "ankle_retinaculum", 92, 108)]
    [InlineData("kidney_left", "behind", "peritoneum")]
    [InlineData("kidney_right", "behind", "peritoneum")]
    [InlineData("pancreas", "behind", "peritoneum")]
    [InlineData("ascending_colon", "behind", "peritoneum", 990, 1060)]
    [InlineData("descending_colon", "behind", "peritoneum", 1010, 1110)]
    [InlineData("left_ureter", "behind", "peritoneum", 970, 1100)]
    [InlineData("aorta_abdominal", "behind", "peritoneum")]
    [InlineData("cava_inferior", "behind", "peritoneum", 1020, 1170)]
    [InlineData("psoas", "behind", "peritoneum", 980, 1150)]
    [InlineData("left_ureter", "before", "internal_iliac_artery", 905, 950)]
    [InlineData("left_ureter", "below", "deferent_duct", 870, 885)]
    [InlineData("deferent_duct", "inside", "seminal_gland", 862, 876)]
    [InlineData("radial_nerve", "before", "latissimus_dorsi", 1285, 1340)]
    [InlineData("medial_brachial_cutaneous_nerve", "before", "latissimus_dorsi", 1240, 1330)]
    [InlineData("deep_radial_nerve", "near", "posterior_interosseous_artery", 960, 1015)]
    [InlineData("median_cubital_vein", "before", "median_nerve")]
    [InlineData("saphenous_nerve", "near", "saphenous_vein", 425, 445)]
    [InlineData("sartorius", "inside", "tibial_collateral")]
    [InlineData("gracilis", "inside", "tibial_collateral")]
    public void A_part_passes_another_one_as_students_learn(string part, string relation, string other, float lowest = 0, float highest = 2000)
    {
        // A part with two sides has the shape of its left one, with X above 0, and Placed.Mirror
        // gives the right one.
        var (runner, passed) = (Parts.Value[part], Parts.Value[other]);
        // Of two alike, a part that has no twin passes the one on its own side.
        var shape = passed.Sides && !runner.Sides && runner.Shape.Bounds.Centre.X < 0 ? Placed.Mirror(passed.Shape) : passed.Shape;
        Assert.True(IsTrue(PlacesOf(runner), relation, shape, lowest, highest), $"{part} isn't {relation} {other}");
        // For the right side the other part is mirrored and not the runner. The relation between
        // the two comes out the same, and the sample points can be taken from the same shape.
        // Where both have sides, one side stands for both.
        if (runner.Sides && !passed.Sides)
            Assert.True(IsTrue(PlacesOf(runner), relation, Placed.Mirror(shape), lowest, highest), $"{part} isn't {relation} {other} on the other side");
    }

    /// <summary>Straight above its namesake it would be a misbite.</summary>
    [Theory]
    [InlineData("upper_canine", "lower_canine", "lower_premolar_1")]
    [InlineData("upper_premolar_1", "lower_premolar_1", "lower_premolar_2")]
    [InlineData("upper_premolar_2", "lower_premolar_2", "lower_molar_1")]
    public void An_upper_tooth_bites_between_two_lower_ones(string upper, string front, string back)
    {
        // Crown is how far below its highest point a lower tooth still counts as crown, and Aside
        // how far the cusp may be from the middle between the two teeth.
        const float Crown = 7, Aside = 0.15f;
        var (tooth, before) = (SurfaceOf(upper), CrownOf(front));
        // The height is taken out of the row, so that only the way along the jaw counts and not
        // that one crown is higher than the other.
        var (middle, row) = (Middle(tooth), (CrownOf(back) - before) with { Y = 0 });
        // The tip that bites: the lowest point in the outer front quarter of the upper tooth, that
        // is, farther left and farther forward than its middle.
        var cusp = tooth.Where(place => place.X > middle.X && place.Z > middle.Z).MinBy(place => place.Y);
        // Projects the cusp onto the way from the front crown to the back one, which gives 0 at
        // the first and 1 at the second. With crowns 8 mm apart, a cusp 4 mm along gives 0.5, and
        // from 0.35 to 0.65 is accepted.
        Assert.InRange(Vector3.Dot(cusp - before, row) / row.LengthSquared(), 0.5f - Aside, 0.5f + Aside);

        static Vector3[] SurfaceOf(string tooth) => new MeshBuilder([]).Build(Parts.Value[tooth], Detail.Named("full"))[0].Positions;

        static Vector3 Middle(Vector3[] places) => places.Aggregate((sum, place) => sum + place) / places.Length;

        // The mean of the points near the top. The whole tooth would draw the place towards the
        // root, which may lean.
        static Vector3 CrownOf(string tooth)
        {
            var surface = SurfaceOf(tooth);
            var top = surface.Max(place => place.Y);
            return Middle([.. surface.Where(place => place.Y > top - Crown)]);
        }
    }

    /// <summary>
    /// The centre of the opening must lie within the nerve or at most half a millimetre from its
    /// surface. The lower limit of -10 is generous, as a thick nerve has its middle line well below
    /// its surface.
    /// </summary>
    [Theory]
    [InlineData("optic_nerve", "optic_canal")]
    [InlineData("maxillary_nerve", "foramen_rotundum")]
    [InlineData("maxillary_nerve", "infraorbital_foramen")]
    [InlineData("mandibular_nerve", "foramen_ovale")]
    [InlineData("inferior_alveolar_nerve", "mental_foramen")]
    public void A_nerve_leaves_a_bone_through_its_opening(string nerve, string opening) =>
        Assert.InRange(Parts.Value[nerve].Shape.Distance(Body.Value.Areas[opening].Zones.Values.First().Shape.Bounds.Centre), -10, 0.5f);

    /// <summary>A coarse muscle could let it out again.</summary>
    [Theory]
    [InlineData("deep_radial_nerve", "supinator", 1037, 1069, "small")]
    [InlineData("deep_radial_nerve", "supinator", 1037, 1069, "full")]
    public void A_nerve_is_hidden_in_the_muscle_that_it_pierces(string nerve, string muscle, float lowest, float highest, string level)
    {
        // Takes the mesh and not the exact shape, since a coarse mesh cuts corners and could lie
        // inside the true surface.
        var flesh = AidBuilder.Unnamed(new MeshBuilder(Body.Value.Described.Parts).Build(Parts.Value[muscle], Detail.Named(level))[0]);
        // Each row of a course holds X, Y, Z and the radius. Four points at that radius, to both
        // sides, before and behind, stand for the wall of the nerve at each row between the two
        // heights.
        var wall = from row in Parts.Value[nerve].Shape.Courses![0]
                   where row[1] >= lowest && row[1] <= highest
                   from aside in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ]
                   select Curve.Point(row) + aside * row[3];
        // A line that starts inside a closed surface crosses it an odd number of times and one
        // from outside an even number. Crossings behind the starting point have a negative
        // distance and are left out.
        Assert.All(wall, place => Assert.True(new Sight(place, Vector3.UnitZ).Crossings(flesh).Count(distance => distance > 0) % 2 == 1, $"{nerve} shows at {place:0}"));
    }

    /// <summary>One that comes out of it hangs as a thread on every body with skin. Higher up, arm and trunk have no skin between them.</summary>
    [Fact]
    public void Nerves_and_vessels_of_forearm_and_hand_stay_under_the_skin()
    {
        // Only rows more than 150 to the left and below the elbow are looked at, which leaves out
        // the trunk. Highest is how far a wall may rise above the skin before it counts.
        const float Elbow = 1150, Highest = 0.15f;
        var skin = Body.Value.Described.ShapeNamed("arm_flesh");
        // The distance of the middle line from the skin is negative below it, and adding the
        // radius gives the height of the outer wall. At 2 mm deep a radius of 1.5 gives -0.5 and
        // passes, while 2.2 gives 0.2 and is listed. Parts without a course are passed over.
        var bare = from part in Parts.Value.Values
                   where part.Tissue is "nerve" or "artery" or "vein" && part.Shape.Courses is not null
                   from row in part.Shape.Courses!.SelectMany(course => course)
                   where row[0] > 150 && row[1] < Elbow && skin.Distance(Curve.Point(row)) + row[3] > Highest
                   select $"{part.Name} at {Curve.Point(row):0}";
        Assert.Empty(bare);
    }

    /// <summary>A layer over a hollow bone grows inwards too, and is seen as soon as the head is cut.</summary>
    [Fact]
    public void No_muscle_shows_within_the_skull()
    {
        // Looks for points of the built mesh that lie inside the cavity, because the shape alone
        // wouldn't show what the building of a muscle layer adds.
        var cavity = Body.Value.Described.ShapeNamed("cranial_cavity");
        var builder = new MeshBuilder(Body.Value.Described.Parts);
        // Comparing the bounds first spares building the muscles that are nowhere near the skull.
        // The query gives names, so a failure tells which muscles to look at.
        Assert.Empty(from part in Parts.Value.Values
                     where part.Tissue == "muscle" && part.Shape.Bounds.Touches(cavity.Bounds)
                     where builder.Build(part, Detail.Named("small"))[0].Positions.Any(place => cavity.Distance(place) < 0)
                     select part.Name);
    }

    [Theory]
    [InlineData("aortic_valve", "ascending_aorta")]
    [InlineData("pulmonary_valve", "pulmonary_stem")]
    public void A_valve_closes_the_root_of_its_vessel(string valve, string vessel)
    {
        // The length of vessel that is searched and the distance between two tries on the way. 20
        // / 0.3 gives 66 tries, from 5 mm before the root to 14.5 mm behind it.
        const float Root = 20, Step = 0.3f;
        var pipe = Parts.Value[vessel];
        var course = pipe.Shape.Courses![0];
        var (start, way) = (Curve.Point(course[0]), Vector3.Normalize(Curve.Point(course[1]) - Curve.Point(course[0])));
        // Some direction at right angles to the vessel, to be turned round it. The cross product
        // needs a vessel that doesn't start out exactly along Z, or it would be zero and have no
        // direction.
        var across = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitZ));
        // Blood that would flow back through any place of the opening meets the valve.
        var open = from share in (float[])[0, 0.4f, 0.8f, 0.95f]
                   from turn in Enumerable.Range(0, 12)
                   let place = start + Vector3.Transform(across, Quaternion.CreateFromAxisAngle(way, turn * MathF.Tau / 12)) * share * (course[0][3] - pipe.Wall!.Thickness)
                   where !Enumerable.Range(0, (int)(Root / Step)).Any(step => Parts.Value[valve].Shape.Distance(place + way * (step * Step - Root / 4)) < 0)
                   select place;
        Assert.Empty(open);
    }

    /// <summary>
    /// Judges a part by its sample points between the two heights.
    /// </summary>
    private static bool IsTrue(IEnumerable<Vector3> places, string relation, Shape other, float lowest, float highest)
    {
        // Keeps gives null for a place from which no line reaches the other part, and OfType drops
        // it, so such a place counts neither for nor against.
        var passing = places.Where(place => place.Y >= lowest && place.Y <= highest).Select(place => Keeps(place, relation, other)).OfType<bool>().ToList();
        // The share must be exceeded: of 10 places 9 have to be true, as 8 isn't more than 8. With
        // no place left, 0 > 0 is false, so two parts that never face each other fail instead of
        // passing unseen.
        return relation == "hooks under" ? passing.Contains(true) : passing.Count(keeps => keeps) > Share * passing.Count;
    }

    /// <summary>Whether a place keeps the relation, or null where no line leads from it to the other part.</summary>
    private static bool? Keeps(Vector3 place, string relation, Shape other)
    {
        // Outside and inside depend on the half of the body in which the place lies, so the same
        // words serve for left and right parts.
        var outward = place.X >= 0 ? Vector3.UnitX : -Vector3.UnitX;
        var way = relation switch
        {
            "before" => Vector3.UnitZ,
            "behind" => -Vector3.UnitZ,
            "above" => Vector3.UnitY,
            "below" or "hooks under" => -Vector3.UnitY,
            "left of" => Vector3.UnitX,
            "right of" => -Vector3.UnitX,
            "outside" => outward,
            "inside" => -outward,
            "near" => default,
            _ => throw new ArgumentException($"No relation '{relation}'"),
        };
        // "near" is the relation without a direction, so the plain distance decides and the place
        // always has an answer.
        if (way == default) return other.Distance(place) < Nearness;
        // A place within the other part is on no side of it. It counts against the relation,
        // unlike one that doesn't face the other part at all.
        if (other.Distance(place) < 0) return false;
        // To be before something means to find it by going backwards. So the line against the
        // named direction must reach the other part sooner than the line along it: with back 12
        // and ahead 120 the place keeps the relation.
        float back = LengthTo(other, place, -way), ahead = LengthTo(other, place, way);
        return MathF.Min(back, ahead) < Sight ? back < ahead : null;
    }

    /// <summary>
    /// Feels its way along a line until it enters the shape, and returns the length gone. A result
    /// of Sight or more means that nothing was met.
    /// </summary>
    private static float LengthTo(Shape shape, Vector3 from, Vector3 way)
    {
        float length = 0;
        // Each step is 0.8 of the distance to the surface, which leaves a margin where that
        // distance is a little too large. The least step of 0.4 keeps the steps from shrinking
        // without end near the surface. For a flat wall 10 mm away the steps are 8, 1.6 and 0.4.
        for (float away; length < Sight && (away = shape.Distance(from + way * length)) > 0;) length += MathF.Max(away * 0.8f, 0.4f);
        return length;
    }

    /// <summary>The middle line of a tube, or a grid of places inside anything else.</summary>
    internal static IEnumerable<Vector3> PlacesOf(Part part)
    {
        // Reads the position of each row and ignores its radius, for all courses of a part that
        // branches.
        if (part.Shape.Courses is { } courses) return courses.SelectMany(course => course).Select(Curve.Point);
        // As many places in the part's box as find a duct three millimetres wide, and of those inside enough to judge by.
        const int Tried = 40_000, Enough = 1000;
        var (box, size) = (part.Shape.Bounds, part.Shape.Bounds.Size);
        // The step that divides the box into about 40,000 cubes: a box of 80 x 80 x 50 has 320,000
        // cubic millimetres, 8 for each cube, so the step is 2 mm. The box must have some extent
        // in each direction, or the step would be 0 and the loops would not end.
        var step = MathF.Cbrt(size.X * size.Y * size.Z / Tried);
        var inside = new List<Vector3>();
        for (var x = box.Min.X; x < box.Max.X; x += step)
        {
            for (var y = box.Min.Y; y < box.Max.Y; y += step)
            {
                for (var z = box.Min.Z; z < box.Max.Z; z += step)
                {
                    if (part.Shape.Distance(new Vector3(x, y, z)) < 0) inside.Add(new Vector3(x, y, z));
                }
            }
        }
        // Thins the places evenly to 1000 at most. Of 2500 each third is kept, which leaves 834,
        // while fewer than 1000 are all kept since the divisor is then 1.
        return inside.Where((_, i) => i % (inside.Count / Enough + 1) == 0);
    }

    /// <summary>What lies under the skin shifts a little on the jaw then, and the vein would show as a blue patch.</summary>
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void When_the_body_stands_platysma_still_covers_the_facial_vein(string level)
    {
        // Bounds the stretch of the vein that is tested: below the border of the jaw and in front
        // of the masseter.
        const float JawBorder = 1492, Masseter = 28;
        var posture = Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")).Posture;
        var builder = new MeshBuilder(Body.Value.Described.Parts);
        // Builds a part at the given level and then moves it into the standing posture, in this
        // order, because the test is about the finished mesh after the shift.
        Mesh Standing(string name) => posture.Moved(Parts.Value[name], builder.Build(Parts.Value[name], Detail.Named(level)))[0];

        var muscle = AidBuilder.Unnamed(Standing("platysma"));
        var wall = Standing("facial_vein").Positions.Where(place => place.Y < JawBorder && place.Z > Masseter).ToList();
        // Assert.All passes on an empty list, so without this check a vein that was moved out of
        // the tested stretch would go unnoticed.
        Assert.NotEmpty(wall);
        // A line from each point of the vein's wall outwards to the left must still meet the
        // muscle. Crossings at a negative distance lie on the inner side and cover nothing.
        Assert.All(wall, place => Assert.Contains(new Sight(place, Vector3.UnitX).Crossings(muscle), distance => distance > 0));
    }

    [Theory]
    [InlineData("subclavian_vein")]
    [InlineData("axillary_vein")]
    public void What_passes_under_the_collarbone_stays_round_as_the_shoulder_sinks(string name)
    {
        var standing = Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body"));
        var part = standing.Described.Parts.Single(part => part.Name == name);
        var wall = standing.Posture.Moved(part, new MeshBuilder([]).Build(part, Detail.Named("full")))[0].Positions;
        // Moves each point of the middle line with the same posture as the wall and looks for the
        // nearest wall point. With a radius of 5 mm it must be more than 3 mm away, as a vein
        // pressed flat brings its wall close to its middle.
        Assert.All(part.Shape.Courses![0], row =>
            Assert.True(wall.Min(point => Vector3.Distance(point, standing.Posture.Moved(part, Curve.Point(row)))) > 0.6f * row[3], $"pressed flat at {Curve.Point(row)}"));
    }
}
