using System.Globalization;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>A muscle with the areas of its two ends; both sides share them.</summary>
/// <param name="Row">What is written about it.</param>
/// <param name="Parts">Its heads, and behind them the tendon through which it ends, if that is a part of its own.</param>
/// <param name="HeadCount">How many of these are heads.</param>
/// <param name="Origin">The areas where it begins.</param>
/// <param name="Insertion">Those where it ends.</param>
internal sealed record AttachedMuscle(TableRow Row, IReadOnlyList<Part> Parts, int HeadCount, IReadOnlyList<Area> Origin, IReadOnlyList<Area> Insertion)
{
    /// <param name="row">Its written row.</param>
    /// <param name="muscle">Its line in the list of muscles, which names the bones that count.</param>
    /// <param name="described">The parts by the names that the viewer has for them.</param>
    /// <param name="areas">The described areas.</param>
    public static AttachedMuscle Read(TableRow row, Muscle muscle, IReadOnlyDictionary<string, Part> described, IReadOnlyDictionary<string, Area> areas)
    {
        List<Part> heads = [.. muscle.Heads.Select(head => described[head.Name])];
        var tendon = row.Read("tendon", name => name.Length == 0 ? null
            : described.Values.FirstOrDefault(part => part.Name == name) ?? throw new FormatException($"expected a part of content/body, found \"{name}\""));
        var parts = tendon is null ? heads : [.. heads, tendon];
        return new(row, parts, heads.Count, End("start", heads, muscle.Origin), End("stop", parts, muscle.Insertion));

        // An area that the row names takes the place of what would be found on its bones.
        List<Area> End(string end, List<Part> flesh, IReadOnlyList<PartEntry> bones)
        {
            var share = row.Read(end + "_share", text => float.Parse(text, CultureInfo.InvariantCulture));
            var named = row.Read(end + "_areas", text => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => areas.Find(name) with { Sides = true }).ToList());
            var found = from bone in bones.Select(bone => described[bone.Name]).Except(named.SelectMany(area => area.Parts))
                        let zone = Attachment.Of(
                            flesh.Select(part => new MuscleEnd(end == "stop" && part.Tails is { } tendons ? tendons : part.Shape, end == "stop", share)),
                            bone.Shape)
                        select new Area(end, new([KeyValuePair.Create(bone, zone)]), row["muscle"]) { Sides = true };
            return [.. named, .. found];
        }
    }
}
