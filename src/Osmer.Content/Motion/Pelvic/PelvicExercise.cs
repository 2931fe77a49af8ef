using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>An exercise for the pelvic floor.</summary>
/// <param name="Animation">Its roles are the lengthening and the shortening muscles.</param>
/// <param name="ShowsFigure">The whole skeleton is seen, not the pelvis alone.</param>
/// <param name="Drawing">The picture of its posture.</param>
/// <param name="Staged">The number of a view that plays it in stages; may be empty.</param>
/// <param name="Faded">Muscles, and bones of the near side, that would hide the floor.</param>
public sealed record PelvicExercise(Animation Animation, bool ShowsFigure, string Drawing, string Staged, List<string> Faded)
{
    /// <summary>The pelvis with its organs, in the description's millimetres.</summary>
    public static readonly Bounds Pelvis = new(new Vector3(-150, 780, -90), new Vector3(150, 1030, 140));

    private static readonly string[] Roles = ["lengthening", "shortening"], PlaneEndings = ["_ShiZhuangMian", "_GuanZhuangMian", "_ShuiPingMian"];

    /// <summary>The planes have a set of their own, for all parts of the timeline's set are shown at once.</summary>
    public string PlaneSet => Animation.Number + "_planes";

    /// <summary>Sagittal, coronal, horizontal.</summary>
    public string[] Planes => Array.ConvertAll(PlaneEndings, ending => Animation.Number + ending);

    public static PelvicExercise Read(TableRow row, Animation animation, MovingBody body) => new(
        animation with { Roles = row.Read(Roles[0], _ => body.NamesByRole(Roles.Select(role => row[role]), null)) }, row["shows"] == "figure", row["drawing"], row["staged"],
        row.Read("faded", names => names.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .SelectMany(name => body.NamesOf(name, body.Parts[name].Tissue == "muscle" ? null : 'R'))
            .ToList()));
}
