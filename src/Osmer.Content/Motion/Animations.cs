/*
 * Reads the tables and clips of the motion folder in the constructor and turns their rows into
 * animations. The body has to come first, because it gives the folder and the skeleton, and then
 * the angles, which movements, stages and exercises look up by name. A movement builds its own
 * clip from two poses, while analyses and exercises take theirs by name from one shared set. An
 * unknown clip or angle throws, which ends the whole load.
 */
using System.Numerics;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>All that the rig plays, as the lists in content/motion tell it.</summary>
public sealed class Animations
{
    /// <summary>A movement rests, moves, and rests longer, so that the eye can take in its end.</summary>
    private const float Begins = 0.25f, Ends = 2.25f, Lasts = 3f;

    /// <summary>
    /// The order of these columns is the order in which NamesByRole gets the roles.
    /// </summary>
    private static readonly string[] Roles = ["prime_movers", "synergists", "antagonists"];
    /// <summary>
    /// Each word is a key of the angles, a column of stages.csv with muscles and, with "_text"
    /// added, the column of its text.
    /// </summary>
    private static readonly string[] StageJoints = ["hip", "knee", "ankle"];

    private readonly Dictionary<string, Angle> angles;

    public Animations(string content)
    {
        Body = new MovingBody(content);
        // A movement that stands in two rows throws here, as ToDictionary takes no key twice.
        angles = Rows("angles.csv").Select(Angle.Read).ToDictionary(angle => angle.Movement);
        Movements = [.. Rows("movements.csv").Select(ReadMovement)];
        var clips = Clip.ReadAll(Path.Combine(Body.Folder, "clips.text"), Body.Skeleton);
        // A lookup keeps the order of the rows and gives an empty sequence for a clip without
        // stages, whose analysis then has no children.
        var stages = Rows("stages.csv").ToLookup(row => row["clip"]);
        Analyses = [.. Rows("analyses.csv").Select(row => ReadAnalysis(row, row.Read("clip", name => Find(clips, name)), stages[row["clip"]]))];
        var yoga = Rows("yoga.csv").ToLookup(row => row["no"]);
        // Rows that name the same clip share one Clip object. ReadExercise sets no roles;
        // Exercise.Read adds them afterwards.
        Exercises = [.. Rows("exercises.csv").Select(row => Exercise.Read(row, ReadExercise(row, row.Read("clip", name => Find(clips, name))), yoga[row["no"]], Body))];
        PelvicExercises = [.. Rows("pelvic.csv").Select(row => PelvicExercise.Read(row, ReadExercise(row, row.Read("clip", name => Find(clips, name))), Body))];
        JointViews = [.. Rows("joint_views.csv").Select(row => JointView.Read(row, Seen(row), Body.Skeleton))];
    }

    public MovingBody Body { get; }

    /// <summary>One joint each, with the muscles that move it.</summary>
    public List<Animation> Movements { get; }

    /// <summary>The whole figure, with its stages and their joints below it.</summary>
    public List<Animation> Analyses { get; }

    public List<Exercise> Exercises { get; }

    public List<PelvicExercise> PelvicExercises { get; }

    public List<JointView> JointViews { get; }

    /// <summary>Nothing where the content has no folder for them.</summary>
    public static Animations? In(string content) => Directory.Exists(MovingBody.FolderIn(content)) ? new Animations(content) : null;

    private static T Find<T>(Dictionary<string, T> known, string name) =>
        known.GetValueOrDefault(name) ?? throw new FormatException($"expected one of {string.Join(", ", known.Keys)}, found \"{name}\"");

    private IReadOnlyList<TableRow> Rows(string file) => Table.Open("content/motion/" + file, Path.Combine(Body.Folder, file)).Rows;

    private Animation ReadMovement(TableRow row)
    {
        var (from, to) = (row.Read("from", Degrees), row.Read("to", Degrees));
        // The first word of the column must be a movement of angles.csv; it alone decides the
        // angle and the side.
        var angle = row.Read("to", text => Find(angles, text.Split(' ')[0]));
        // The viewer mirrors the right side for who comes from the left one.
        char? side = Body.Skeleton.Joints.First(joint => joint.Axes.ContainsKey(angle.Movement)).Side is null ? null : 'R';
        // The pose rests until 0.25 and again from 2.25 seconds. At 12 keys a second these are
        // keys 3 and 27, so both fall on a key.
        var clip = new Clip(Body.Skeleton) { Side = side, Moments = { (0, from), (Begins, from), (Ends, to), (Lasts, to) } };
        return new Animation(row["no"], Naming.In(row, "name"), clip)
        {
            Seen = Seen(row),
            Text = Naming.In(row, "text"),
            Angle = angle,
            FullRange = row["range"].Length > 0 ? Naming.In(row, "range") : null,
            Roles = row.Read(Roles[0], _ => Body.NamesByRole(Roles.Select(role => row[role]), side)),
        };

        Dictionary<string, float> Degrees(string text) => Body.Skeleton.ReadDegrees(text.Split(' '));
    }

    private static Vector3 Seen(TableRow row) => new(0, row.Read("seen", WordLines.Number), 0);

    private Animation ReadExercise(TableRow row, Clip clip) =>
        new(row["no"], Naming.In(row, "name"), clip)
        {
            Seen = Seen(row),
            Text = Naming.In(row, "text"),
            Angle = row.Read("angle", name => name.Length == 0 ? null : Find(angles, name)),
        };

    private Animation ReadAnalysis(TableRow row, Clip clip, IEnumerable<TableRow> stages)
    {
        var whole = new Animation(row["no"], Naming.In(row, "name"), clip) { Seen = Seen(row), Text = Naming.In(row, "text") };
        var read = new List<Animation>();
        // The rows must stand in order of time, as each stage starts where the one before ended,
        // the first at 0. Ends of 0.5 and 2 give the stretches 0 to 0.5 and 0.5 to 2, which in
        // analysis 7 are numbered 7_1 and 7_2.
        foreach (var stage in stages)
        {
            var own = whole with
            {
                Number = $"{whole.Number}_{read.Count + 1}",
                Name = Naming.In(stage, "name"),
                Start = read.LastOrDefault()?.End ?? 0,
                End = stage.Read("until", WordLines.Number),
            };
            // The joints copy the clip and the stretch of their stage; the knee of 7_2 becomes
            // 7_2_2.
            read.Add(own with { Children = [.. StageJoints.Select((joint, i) => ReadJoint(stage, joint, own with { Number = $"{own.Number}_{i + 1}" }))] });
        }

        return whole with { Children = read };
    }

    /// <summary>
    /// Slashes part the roles here, so "a/b/c" gives three in that order.
    /// </summary>
    private Animation ReadJoint(TableRow stage, string joint, Animation stretch) => stretch with
    {
        Name = angles[joint].Joint,
        Angle = angles[joint],
        Text = Naming.In(stage, joint + "_text"),
        Roles = stage.Read(joint, muscles => Body.NamesByRole(muscles.Split('/'), 'R')),
    };
}
