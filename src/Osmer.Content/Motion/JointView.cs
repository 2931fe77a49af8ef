using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>A joint of the overview: its marker, and the view that a tap on that opens.</summary>
public sealed record JointView(string Number, Naming Name, Naming Text, Vector3 Centre, Vector3 Seen, string[] Angles)
{
    public const string MarkerSet = "GJYD";

    /// <summary>Millimetres: large enough for a finger while a phone shows the whole skeleton.</summary>
    private const float MarkerRadius = 52;

    /// <summary>Else the kneecap would stand out of its marker and take the tap.</summary>
    private static readonly Vector3 Forward = new(0, 0, 18);

    public static JointView Read(TableRow row, Vector3 seen, Skeleton skeleton)
    {
        var centres = row.Read("joints", names => Array.ConvertAll(names.Split(' '), name => skeleton.Joints[skeleton[name]].Centre));
        return new(row["no"], Naming.In(row, "name"), Naming.In(row, "text"), centres.Aggregate(Vector3.Add) / centres.Length, seen, row["angles"].Split(' '));
    }

    public BuiltPart BuildMarker()
    {
        var ball = new Part(Number, new Ball(Centre + Forward, new Vector3(MarkerRadius), 2)) { Groups = [], Tissue = "marker", Key = "", Cell = 4 };
        var naming = new PartNaming(Number, MarkerSet, null, "", 1, "", Name.Chinese, Name.English);
        return new BuiltPart(naming, ball.Tissue, new MeshBuilder([]).Build(ball, Detail.Named("full"))[0]) { Tag = "GJDAnim" };
    }
}
