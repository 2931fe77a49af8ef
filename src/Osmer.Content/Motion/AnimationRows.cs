/*
 * Fills the viewer's tables from the animations: views in veva_noun, records in osmer_anim_info,
 * degrees in osmer_anim_dy_range, the tree in osmer_anim_relation, and panel entries in res_web,
 * linked through res_relation. AddTo makes one instance, whose counters and list of offered
 * movements are shared by all that is added. Movements come first, because Offer can link only
 * those already in that list. Analyses then add themselves and their children through AddNode, and
 * the exercises and joint views go to classes that get this instance.
 */
using System.Globalization;
using System.Text.Json;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>Adds the rows that follow from the animations: their views, records and ranges, the tree of stages, and their entries in the information panel.</summary>
public sealed class AnimationRows
{
    /// <summary>Marks the views of stages and of their joints, which no list offers.</summary>
    public const string StageKind = "stage";

    /// <summary>The texts of structures and the tabs of muscles stay below.</summary>
    private const int FirstContent = 300_000;

    /// <summary>
    /// Turns seconds into the frames of osmer_anim_dy_range. The start and end times in
    /// osmer_anim_info stay in seconds.
    /// </summary>
    private const int FramesPerSecond = 24;
    private const string AnimationsTab = "176", IntroductionTab = "190";

    /// <summary>
    /// Goes before the names of parts from the muscle set in the views of movements; analyses pass
    /// an empty prefix.
    /// </summary>
    internal const string StillPrefix = "Am_";
    internal const string Bones = "set=GG set=rendai&tissue=cartilage&system=骨连结 ZhuiJianPan BinRenDai_*";
    /// <summary>
    /// Serves as a mark too: AddView compares its picks with this text and then writes MenuParts
    /// into the table.
    /// </summary>
    internal const string Figure = "set=GG set=JR set=rendai";

    /// <summary>Ears and nose belong to the figure, but their systems get no menu in it.</summary>
    private const string MenuParts = "set=GG set=JR&system=肌肉 set=rendai&system=骨连结";

    /// <summary>The numbers of the roles in osmer_anim_dye_menu.</summary>
    private static readonly int[] DyeIds = [4, Synergists, 6];
    /// <summary>
    /// Second in DyeIds, as the synergists are second in Animation.Roles. AddRecord pairs the two
    /// by position, so both orders must change together.
    /// </summary>
    private const int Synergists = 5;

    private readonly IReadOnlyList<Table> tables;
    private readonly PartList parts;
    private readonly MovingBody body;
    /// <summary>
    /// Part names have to be unique, or ToDictionary throws. Looking up an unknown name throws as
    /// well.
    /// </summary>
    private readonly Dictionary<string, PartEntry> entries;
    /// <summary>
    /// Each movement with the res_web number of its entry, which Offer joins by commas for the
    /// movements that a view wants.
    /// </summary>
    private readonly List<(Animation Movement, string Entry)> offered = [];
    /// <summary>
    /// The last number given. It is raised before use, so the first entry gets 300001.
    /// </summary>
    private int content = FirstContent;
    /// <summary>
    /// The last number in the tree, also raised before use. The first node is 1, which leaves 0
    /// free to mean that there is no parent.
    /// </summary>
    private int node;

    private AnimationRows(IReadOnlyList<Table> tables, PartList parts, MovingBody body)
    {
        (this.tables, this.parts, this.body, entries) = (tables, parts, body, parts.All.ToDictionary(part => part.Name));
        // Takes entries, so it has to follow the assignment above.
        Framing = new Framing(body, entries);
    }

    internal Framing Framing { get; }

    internal IEnumerable<PartEntry> Parts => parts.All;

    public static void AddTo(IReadOnlyList<Table> tables, PartList parts, Animations? animations)
    {
        if (animations is null) return;
        var rows = new AnimationRows(tables, parts, animations.Body);
        animations.Movements.ForEach(rows.AddMovement);
        animations.Analyses.ForEach(analysis => rows.AddNode(analysis, 0));
        animations.Exercises.ForEach(new ExerciseRows(rows).Add);
        animations.PelvicExercises.ForEach(new PelvicRows(rows).Add);
        new JointViewRows(rows).AddAll(animations.JointViews);
    }

    /// <summary>
    /// At most three decimals and a point whatever the system's language: 1.5 gives "1.5" and 2
    /// gives "2".
    /// </summary>
    private static string Text(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    internal Table Named(string name) =>
        tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the animations need it");

    private void AddMovement(Animation movement)
    {
        var box = Framing.OfMovement(movement);
        // The picks are the bones followed by the names of all muscles and tendons in the roles.
        // The empty kind keeps the view in the lists.
        AddView(movement, "MUSCLE_ANIMATION", string.Join(' ', movement.Roles.SelectMany(role => role).Prepend(Bones)), StillPrefix, box, "");
        AddRecord(movement, StillPrefix, box);
        // The entry's content is the movement's number, the same in both languages; only its title
        // is translated.
        var entry = AddContent(AnimationsTab, "animation", movement.Name, new(movement.Number, movement.Number), $"ui://host/views/{movement.Number}");
        offered.Add((movement, entry));
        // Coming from an antagonist, the viewer couldn't tell the side.
        foreach (var muscle in movement.Roles.Take(2).SelectMany(role => role).Where(name => entries[name].Tissue == "muscle"))
            Relations.Add(Named("res_relation"), muscle, entry);
    }

    private void AddNode(Animation animation, int parent)
    {
        // An animation with an angle is about one joint and is framed close to it, any other shows
        // the whole figure.
        var box = animation.Angle is null ? Framing.OfFigure(animation) : Framing.OfJoint(animation);
        AddView(animation, "DZFX", Figure, "", box, parent == 0 ? "" : StageKind);
        AddRecord(animation, "", box);
        // Keep the number in a variable: node moves on with every child, and all children need
        // this one as their parent.
        var own = AddToTree(animation, parent);
        // Without an angle there is no range, and then no introduction is added here.
        if (animation.Angle?.Range(animation.Clip, animation.Start, animation.End) is { } range)
        {
            var text = new Naming($"{animation.Text.Chinese}\n[muted]运动范围[-]　{range.Chinese}", $"{animation.Text.English}\n[muted]Range[-]  {range.English}");
            Introduce(animation.Number, text);
        }

        foreach (var child in animation.Children) AddNode(child, own);
    }

    /// <summary>Gives back its own number there.</summary>
    internal int AddToTree(Animation animation, int parent)
    {
        Named("osmer_anim_relation").Add(new Dictionary<string, string>
        {
            ["id"] = $"{++node}",
            ["am_no"] = animation.Number,
            ["am_ch_name"] = animation.Name.Chinese,
            ["am_ch_name@en"] = animation.Name.English,
            ["parent_id"] = $"{parent}",
        });
        return node;
    }

    internal PartEntry Entry(string name) => entries[name];

    internal void Introduce(string view, Naming text) => Relations.Add(Named("res_relation"), view, AddContent(IntroductionTab, "text", new("", ""), text, ""));

    /// <summary>Gives a view a tab with some of the movements.</summary>
    internal void Offer(string view, Func<Animation, bool> isWanted) =>
        Relations.Add(Named("res_relation"), view, string.Join(',', offered.Where(one => isWanted(one.Movement)).Select(one => one.Entry)));

    /// <summary>
    /// Views, dye menus and tendon lists all take their names from here, so that a part is called
    /// the same in each of them.
    /// </summary>
    internal string InView(string name, string prefix) => entries[name].Set == MovingBody.MuscleSet ? prefix + name : name;

    /// <summary>The picked parts under their names in the view, with the state in which each begins.</summary>
    internal Dictionary<string, int> States(string picks, string prefix) => parts.PickStates(picks).ToDictionary(pick => InView(pick.Part.Name, prefix), pick => pick.State);

    private void AddView(Animation animation, string type, string picks, string prefix, Bounds box, string kind) =>
        AddView(animation, type, picks, States(picks, prefix), [RigFile.Set], box, kind);

    /// <summary>
    /// submodelList is given twice: as picks for the table, and in the stored values as JSON of
    /// each part's name and state. The states come from the picks themselves, so a figure keeps its
    /// ears and nose although MenuParts leaves them out. secondLoad names the rigs and, last, the
    /// set with the clip.
    /// </summary>
    internal void AddView(Animation animation, string type, string picks, Dictionary<string, int> states, string[] rigs, Bounds box, string kind = "") => Named("veva_noun").Add(
        new Dictionary<string, string>
        {
            ["nounNo"] = animation.Number,
            ["nounName"] = animation.Name.Chinese,
            ["nounName@en"] = animation.Name.English,
            ["submodelList"] = picks == Figure ? MenuParts : picks,
            ["camera_params"] = Framing.Camera(box, animation.Seen),
            ["sceneType"] = type,
            ["collection_b"] = animation.ClipSet,
            ["nounType"] = kind,
        },
        stored: new Dictionary<string, string>
        {
            ["submodelList"] = JsonSerializer.Serialize(states),
            ["secondLoad"] = string.Join(',', rigs.Append(animation.ClipSet)),
        });

    private void AddRecord(Animation animation, string prefix, Bounds box)
    {
        // A tendon that others use as well, as the calcaneal one, is no synergist. It only comes and goes with its muscles.
        bool IsOwnRole(int id, string name) => id != Synergists || entries[name].Tissue == "muscle";
        // Zip ends with the shorter list, so an animation without roles gets no menus and no
        // tendons.
        var roles = DyeIds.Zip(animation.Roles).ToList();
        var menus = roles.Select(role => (role.First, role.Second.FindAll(name => IsOwnRole(role.First, name)).ConvertAll(name => InView(name, prefix))));
        // Each group begins with the tendon, followed by those of its muscles that act in this
        // animation in any role. If tendon T belongs to M1 and M2 and just M1 acts, the group is
        // "T,M1" before prefixes. Groups are later joined by colons.
        var tendons = from role in roles
                      from tendon in role.Second
                      where !IsOwnRole(role.First, tendon)
                      select string.Join(',', body.MusclesOf(tendon).Intersect(animation.Roles.SelectMany(muscles => muscles)).Prepend(tendon).Select(name => InView(name, prefix)));
        AddRecord(animation, menus, [(ClipFile.TrackName, RigFile.Set)], box, tendons: string.Join(':', tendons));
    }

    /// <summary>With the parts of each dye menu, the set that each track moves, a word in place of the joint's name, and the tendons that follow their muscles.</summary>
    internal void AddRecord(Animation animation, IEnumerable<(int Id, List<string> Parts)> menus, (string Name, string Set)[] tracks, Bounds box, string? joint = null, string tendons = "")
    {
        // Empty roles go before the two lists are written, because numbers and parts are matched
        // by position. With no synergists the numbers are "4,6" and the parts have two groups,
        // such as "A,B:C".
        var roles = menus.Where(role => role.Parts.Count > 0).ToList();
        // A given FullRange wins over the range measured in the clip. With neither, the cells stay
        // empty.
        var range = animation.FullRange ?? animation.Angle?.Range(animation.Clip, animation.Start, animation.End);
        // The right camera takes the box and angles as they are, the left one the mirrored box and
        // the negated angles. tpose and track_list come from the same tracks, so their entries
        // match by position.
        Named("osmer_anim_info").Add(new Dictionary<string, string>
        {
            ["am_no"] = animation.Number,
            ["am_ch_name"] = animation.Name.Chinese,
            ["am_ch_name@en"] = animation.Name.English,
            ["camera_params_L"] = Framing.Camera(box.Mirrored, -animation.Seen),
            ["camera_params_R"] = Framing.Camera(box, animation.Seen),
            ["start_time"] = Text(animation.Start),
            ["end_time"] = Text(animation.End),
            ["is_play"] = "y",
            ["is_loop"] = "y",
            ["range"] = range?.Chinese ?? "",
            ["range@en"] = range?.English ?? "",
            ["yundongguanjie"] = joint ?? animation.Angle?.Joint.Chinese ?? "",
            ["yundongguanjie@en"] = joint ?? animation.Angle?.Joint.English ?? "",
            ["description"] = animation.Text.Chinese,
            ["description@en"] = animation.Text.English,
            ["dye_menu_id_list"] = string.Join(',', roles.Select(role => role.Id)),
            ["dye_menu_model_list"] = string.Join(':', roles.Select(role => string.Join(',', role.Parts))),
            ["tendon_list"] = tendons,
            ["tpose"] = string.Join(',', tracks.Select(track => track.Set)),
            ["track_list"] = string.Join(',', tracks.Select(track => track.Name)),
        });
        if (animation.Angle is { } angle) AddRanges(animation, angle);
    }

    /// <summary>A row from each key to the next, so that the number keeps to the pose, which starts and ends gently.</summary>
    private void AddRanges(Animation animation, Angle angle)
    {
        // Time 1.5 s becomes frame 36. Values are whole degrees, counted from the angle's zero.
        var keys = Array.ConvertAll(Clip.KeysBetween(animation.Start, animation.End), time => (Frame: MathF.Round(time * FramesPerSecond), Value: angle.At(animation.Clip, time)));
        // Pairs each key with the next: four keys give three rows, a single key none.
        foreach (var (from, to) in keys.Zip(keys.Skip(1)))
        {
            // A sum of zero, as in a pause at 0°, doesn't tell the direction, so the first and
            // last keys decide. In a stretch from 0° to −15° such a pause gets the word for minus.
            var way = from.Value + to.Value == 0 ? angle.Way(keys[0].Value, keys[^1].Value) : angle.Way(from.Value, to.Value);
            // Degrees are written without a sign, as the word tells the direction, so minus values
            // are turned round: 0 to −15 is written as 0 and 15. Values on the other side of zero
            // are cut to 0: −15 to 25 has the sum 10, counts as plus, and is written as 0 and 25.
            var sign = way == angle.Plus ? 1 : -1;
            Named("osmer_anim_dy_range").Add(new Dictionary<string, string>
            {
                ["am_no"] = animation.Number,
                ["dy_start"] = $"{Text(from.Frame)}#{Math.Max(0, sign * from.Value)}",
                ["dy_end"] = $"{Text(to.Frame)}#{Math.Max(0, sign * to.Value)}",
                ["dy_type"] = way.Chinese,
                ["dy_type@en"] = way.English,
                ["dy_unit"] = "°",
            });
        }
    }

    /// <summary>
    /// Gives back the number of the new row. The row shows up nowhere by itself; callers link it to
    /// a view or a muscle through res_relation.
    /// </summary>
    private string AddContent(string tab, string type, Naming title, Naming text, string icon)
    {
        Named("res_web").Add(new Dictionary<string, string>
        {
            ["rw_id"] = $"{++content}",
            ["res_fy_id"] = tab,
            ["type"] = type,
            ["title"] = title.Chinese,
            ["title@en"] = title.English,
            ["content"] = text.Chinese,
            ["content@en"] = text.English,
            ["icon_url"] = icon,
        });
        return $"{content}";
    }
}
