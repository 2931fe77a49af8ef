using Osmer.Content.Tables;

namespace Osmer.Content.Ultrasound;

/// <summary>What is written in content/ultrasound: the joints, and the positions of the probe on them.</summary>
public sealed class Lessons
{
    /// <summary>The part set of the probes.</summary>
    public const string Set = "JGJ_TanTou";

    private Lessons(string folder)
    {
        Joints = Rows("joints.csv");
        Positions = [.. Rows("positions.csv").GroupBy(row => row.Read("joint", FindJoint)).SelectMany(rows => rows.Select((row, i) => new Position(row, rows.Key, i + 1)))];

        IReadOnlyList<TableRow> Rows(string file) => Table.Open("content/ultrasound/" + file, Path.Combine(folder, file)).Rows;
    }

    public IReadOnlyList<TableRow> Joints { get; }

    public IReadOnlyList<Position> Positions { get; }

    public static string FolderIn(string content) => Path.Combine(content, "ultrasound");

    /// <summary>Nothing where the content has no folder for them.</summary>
    public static Lessons? Read(string content) => Directory.Exists(FolderIn(content)) ? new Lessons(FolderIn(content)) : null;

    /// <summary>Where the content server has the picture of a joint.</summary>
    public static string PictureOf(TableRow joint) => $"/ultrasound/{joint["no"]}.png";

    public List<Position> On(TableRow joint) => [.. Positions.Where(position => position.Joint == joint)];

    private TableRow FindJoint(string number) =>
        Joints.FirstOrDefault(joint => joint["no"] == number) ?? throw new FormatException($"expected a number of joints.csv, found \"{number}\"");
}
