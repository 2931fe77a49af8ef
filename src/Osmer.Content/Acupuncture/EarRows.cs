/*
 * Fills the viewer's tables with the large ear, through the table adder that the caller hands in.
 * AddAll first names the parts, then adds the two views, and last the one line that gathers the
 * spheres. AddPoint and AddZone do two things at once: they write a sphere's own rows and return
 * it, so that AddLine can list it. One camera, worked out at construction, serves both views and
 * all spheres.
 */
using System.Numerics;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds the rows of the large ear: the view of its shape, and that of its points and zones.</summary>
internal sealed class EarRows(Chart chart, TableAdder tables, PartList parts)
{
    private const string ShapeView = "ERKUO001", PointView = "ERXUE001";
    /// <summary>
    /// Ties three tables together: it is the line's own id, the entry in the menu's jl_list, and
    /// the id of the group.
    /// </summary>
    private const int LineId = 201;
    private const float Zoom = 0.9f;

    private static readonly Naming Points = new("耳穴", "Ear points");

    /// <summary>
    /// Worked out as soon as the object is made, so the part list must hold the entries of the
    /// ear's set by then.
    /// </summary>
    private readonly string camera = CameraText.Fit(parts.Pick("set=" + Ear.PartSet), Vector3.Zero, Zoom);

    public void AddAll()
    {
        foreach (var part in chart.EarParts)
        {
            tables.Add(
                "veva_submodel", ("sm_name", Ear.PartName(part)), ("sm_ch_name", part["name"]), ("sm_en_name", part["name@en"]),
                ("sm_description", TableAdder.Both(part, "text")));
        }
        AddView(ShapeView, new("耳郭的形态", "The shape of the auricle"), "ACU_ERKUO", Ear.PartSet);
        AddView(PointView, Points, "ACU_ERXUE", $"{Ear.PointSet},{Ear.PartSet}");
        // Points come before zones, and this order decides the ids in acu_submodel, the list of
        // the line and the menu.
        AddLine([.. chart.EarPoints.Select(AddPoint), .. Ear.Zones(chart).Select(AddZone)]);
    }

    /// <summary>
    /// The mark ":*" comes once, after the last set: the point view asks for "ErXue,ErKuo:*".
    /// </summary>
    private void AddView(string no, Naming name, string sceneType, string sets) =>
        tables.Add(
            "veva_noun", ("nounNo", no), ("nounName", name), ("sceneType", sceneType), ("camera_params", camera), ("secondLoad", sets + ":*"),
            ("submodelList", "set=" + Ear.PartSet));

    /// <summary>To the viewer the borders of the zones are a train, whose points it outlines while it is selected.</summary>
    private void AddLine(List<Sphere> spheres)
    {
        var overview = new Naming(
            "耳穴的分布像一个倒置的胎儿：头面在耳垂，躯干和四肢在对耳轮与耳舟，内脏在耳甲。深蓝色的小球是穴位，橙色的是分区。",
            "The points lie like a child upside down: the head in the lobe, trunk and limbs on antihelix and scapha, the organs in the concha. "
            + "Dark blue spheres are points, orange ones zones.");
        // A comma parts the spheres here, which is why PointSphere turns commas in a code into
        // underscores: code "1,2" becomes "Qiu_Er_1_2#1".
        tables.Add("acu_jl_buwei",
            ("jl_id", LineId), ("jl_no", PointView), ("type", "AnatomyTrain"), ("jl_name", Points), ("label_a", Points), ("noun_desc", overview),
            ("qiu_list", string.Join(',', spheres.Select(sphere => $"{sphere.Name}#{sphere.Flag}"))), ("line_model_list", Ear.Borders),
            ("line_hight_model_list", Ear.Borders + Chart.Lit));
        tables.Add("acu_noun",
            ("noun_no", PointView), ("noun_name", Points), ("jl_list", LineId), ("menu_type", "AnatomyTrain"),
            ("menu_list", TableAdder.Menu(spheres.Select(sphere => (sphere.Name, sphere.Title)))));
        tables.Add("acu_group", ("id", LineId), ("group_no", PointView), ("group_name", Points), ("noun_no", PointView), ("noun_name", Points), ("label_a", Points));
    }

    private Sphere AddPoint(TableRow point)
    {
        var sphere = new Sphere(Ear.PointSphere(point), TableAdder.Both(point, "name"), 1);
        // The zone must be the "part" of a row that Ear.Zones gives, since AddZone names its
        // sphere by the same rule.
        tables.Add("acu_erxue_relation", ("acu_name", sphere.Name), ("quyu_name", Ear.ZoneSphere(point["zone"])));
        return Add(sphere, ("code", point["code"]), ("dingwei", TableAdder.Both(point, "location")), ("zhuzhi", TableAdder.Both(point, "used_for")));
    }

    private Sphere AddZone(TableRow zone) => Add(new Sphere(Ear.ZoneSphere(zone["part"]), TableAdder.Both(zone, "name"), 0), ("dingwei", TableAdder.Both(zone, "text")));

    /// <summary>The bar knows a point by its needle; these have none, so the sphere's name stands there too.</summary>
    private Sphere Add(Sphere sphere, params (string, object)[] texts)
    {
        (string, object)[] names = [("qiu", sphere.Name), ("zhen", sphere.Name), ("mingpai", "Pai_" + sphere.Name)];
        // Ids go on from the rows that the table already has: after 400 rows the next is 401.
        tables.Add("acu_submodel",
        [
            ("id", tables["acu_submodel"].Rows.Count + 1), ("name", sphere.Title), ("acu_name", sphere.Title), ("is_jinxue", sphere.Flag),
            ("acu_camera", camera), .. names, .. texts,
        ]);
        tables.Add("acu_noun_submodel", [("no", PointView), .. names]);
        return sphere;
    }

    /// <summary>
    /// Flag is 1 for a point and 0 for a zone; it goes into is_jinxue and behind the "#" in
    /// qiu_list.
    /// </summary>
    private sealed record Sphere(string Name, Naming Title, int Flag);
}
