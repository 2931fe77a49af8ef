/*
 * Fills the tables with a view for each joint, a row for each muscle, and the probe, information,
 * animation and view rows of each position. AddAll walks from joint to muscle to position, and the
 * rows are tied by shared numbers: a muscle's number stands in its probes' rows, and a position's
 * number in its animation's. CameraOf frames all of these from the places of the positions. The
 * names of sets, nodes and prefixed parts must agree with those that UltrasoundFiles writes.
 */
using System.Text.Json;
using Osmer.Content.Acupuncture;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Ultrasound;

/// <summary>Adds the views of the joints and of the probe's animations, and the rows that the panel reads.</summary>
/// <param name="tables">Where the rows go.</param>
/// <param name="parts">What the joints' names pick from.</param>
/// <param name="posture">Takes the described places to where the body stands, at which the cameras look.</param>
internal sealed class UltrasoundRows(IReadOnlyList<Table> tables, PartList parts, Posture posture)
{
    public const string JointType = "JGCS", AnimationType = "JGCS_ANIMATION";

    /// <summary>So many millimetres around the probes a camera shows.</summary>
    private const float AroundMuscle = 65, AroundProbe = 55;

    private readonly TableAdder adder = new(tables);

    /// <summary>
    /// Without lessons no rows are added.
    /// </summary>
    public void AddAll(Lessons? lessons)
    {
        foreach (var joint in lessons?.Joints ?? [])
        {
            // Positions with the same "part" make one muscle, in the order in which each part
            // first appears. The joint's own view looks at the first muscle, so a joint needs at
            // least one position.
            var muscles = lessons!.On(joint).GroupBy(position => position.Row["part"]).Select(positions => positions.ToList()).ToList();
            // The probes' set belongs to no picked part, so it is added by hand to the sets that
            // the view loads.
            var sets = ShownIn(joint).Select(pick => pick.Part.Set).Distinct().Append(Lessons.Set);
            AddView(joint, joint["no"], JointType, CameraOf(muscles[0], AroundMuscle), States(ShownIn(joint), ""), sets, ("cameraDistance", Lessons.PictureOf(joint)));
            muscles.ForEach(AddMuscle);
        }
    }

    /// <summary>
    /// The box takes in each place, pushed outward by a quarter of the margin, and then grows by
    /// the whole margin: 55 gives a push of 13.75 mm. The angles come from the first position
    /// alone, even when the box holds several.
    /// </summary>
    private string CameraOf(IReadOnlyList<Position> positions, float around) => Framing.Camera(
        positions.Aggregate(Bounds.Empty, (box, position) => box.With(posture.Moved(position.Place) + position.Outward * around / 4)).Grown(around),
        AreaCamera.AnglesOf(positions[0].SeenFrom));

    /// <summary>
    /// A name may come up only once, as ToDictionary throws on a repeated key; this also holds
    /// between a joint's "parts" and its "skin".
    /// </summary>
    private static Dictionary<string, int> States(IEnumerable<(PartEntry Part, int State)> picks, string prefix) =>
        picks.ToDictionary(pick => prefix + pick.Part.Name, pick => pick.State);

    /// <summary>
    /// Parts keep the state that was picked for them, while the skin's picks become ghosts whatever
    /// state they name.
    /// </summary>
    private IEnumerable<(PartEntry Part, int State)> ShownIn(TableRow joint) =>
        joint.Read("parts", parts.PickView).Concat(joint.Read("skin", parts.PickView).Select(pick => (pick.Part, PartList.Ghost)));

    private void AddMuscle(List<Position> positions)
    {
        // The part is put behind the joint's number to keep the same part apart under two joints:
        // joint "2" and part "x" give "2_x".
        var (joint, first) = (positions[0].Joint["no"], positions[0].Row);
        var muscle = $"{joint}_{first["part"]}";
        adder.Add(
            "veva_jg_noun_muscle", ("jg_muscle_noun", joint), ("jg_muscle_no", muscle), ("jg_muscle_ch_name", Naming.In(first, "muscle")),
            ("camera_params", CameraOf(positions, AroundMuscle)));
        foreach (var position in positions) AddPosition(muscle, position);
    }

    private void AddPosition(string muscle, Position position)
    {
        // A moving joint needs the wider frame, 65 mm instead of 55, though there is just one
        // position to show.
        var (row, camera) = (position.Row, CameraOf([position], position.MovesJoint ? AroundMuscle : AroundProbe));
        // The working probe's name links this row to the next one, and both probe names must equal
        // the node names in the probes' file.
        adder.Add("veva_jg_muscle_tantou", ("jg_muscle_no", muscle), ("jg_tantou_no", position.WorkingProbe), ("camera_params", camera));
        adder.Add(
            "veva_jg_tantou_info",
            ("name", Naming.In(row, "name")), ("jg_tantou_no", position.WorkingProbe), ("default_name", position.StandingProbe), ("am_no", position.Number),
            ("jg_description", Naming.In(row, "hold")), ("jg_shengxiangtu_img_url", Sonograms.AddressOf(position)),
            ("jg_shengxiangtu_description", Captioned(Naming.In(row, "shows"))));
        adder.Add("osmer_anim_info", ("am_no", position.Number), ("am_ch_name", Naming.In(row, "name")), ("tpose", position.MovedSet), ("track_list", position.MovedSet));

        // The viewer unloads an animation's sets when it ends, so those of the joint are not among them.
        var states = position.MovesJoint ? States(position.Joint.Read("parts", parts.PickView), Position.MovingPrefix) : States(ShownIn(position.Joint), "");
        // A moved joint loads its rig beside its clip, and its states name the prefixed parts;
        // otherwise the clip's set is enough and the states name the joint's standing parts and
        // skin.
        AddView(
            row, position.Number, AnimationType, camera, states, position.MovesJoint ? [position.MovedSet, position.Number] : [position.Number],
            ("collection_b", position.Number));
    }

    private static Naming Captioned(Naming text) =>
        new(text.Chinese + "\n[muted]示意图，按模型绘制，并非实际扫查所得。[-]", text.English + "\n[muted]A drawing made from the model, not a real scan.[-]");

    /// <summary>
    /// The caller's extra column holds what differs between the kinds of view: a joint's picture or
    /// an animation's number. States are stored as JSON, such as {"a":1}, and sets as a list with
    /// commas, such as "x,y".
    /// </summary>
    private void AddView(TableRow named, string number, string type, string camera, Dictionary<string, int> states, IEnumerable<string> sets, (string Column, string Value) more) =>
        adder["veva_noun"].Add(
            new Dictionary<string, string>
            {
                ["nounNo"] = number,
                ["nounName"] = named["name"],
                ["nounName@en"] = named["name@en"],
                ["sceneType"] = type,
                ["camera_params"] = camera,
                [more.Column] = more.Value,
            },
            stored: new Dictionary<string, string> { ["submodelList"] = JsonSerializer.Serialize(states), ["secondLoad"] = string.Join(',', sets) });
}
