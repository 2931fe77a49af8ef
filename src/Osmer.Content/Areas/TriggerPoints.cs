/*
 * Turns trigger points, each written once for the left, into meshes and table rows for both sides.
 * The constructor parses the rows; OwnAids offers markers, pain areas and copies of the skin, each
 * with a function that builds it later. AddRows finds the results in the part list by the same
 * names, so that list must already hold the markers and pain areas: cameras, hidden muscles and
 * skin rows are derived from them. Without points nothing is offered and no table is changed.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The trigger points: markers, pain areas and the skin that is tapped, with a row for each side and for each piece of skin.</summary>
public sealed class TriggerPoints : IAreaSubject
{
    public const string Table = "trigger_submodel";

    /// <summary>
    /// CopyPrefix keeps the copied skin apart from the pieces it is copied from; the rows that
    /// AddRows writes to the relations must use the same prefix.
    /// </summary>
    private const string Relations = "trigger_relation", PointSet = "CFD-TONGQU", BodySet = "ChuFaDianPF", CopyPrefix = "CFD_";

    /// <summary>Metres of the body that are seen around a point, its muscle and its pain.</summary>
    private const float Margin = 0.03f;

    /// <summary>
    /// The written row stays beside its parsed point, because Describe still needs its names after
    /// AddRows has emptied the table.
    /// </summary>
    private readonly List<(TableRow Row, TriggerPoint Point)> points;
    private readonly Description description;
    private readonly PartNames names;

    public TriggerPoints(Table written, Description description, PartNames names)
    {
        (this.description, this.names) = (description, names);
        // The place is moved with the body's posture. The direction is only brought to length 1,
        // so that distances along it are true lengths.
        points = [.. written.Rows.Select(row => (row, new TriggerPoint(
            row["trigger_no"], row.Read("muscle", description.FindPart),
            new Sight(description.Posture.Moved(row.Read("place", AreaLookups.Vector)), Vector3.Normalize(row.Read("seen", AreaLookups.Vector))), row.Read("pain", description.Areas.Find))
        {
            Companions = row.Read("height_muscle", parts => parts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(description.FindPart).ToList()),
        }))];
    }

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    public IEnumerable<OwnAid> OwnAids => points.Count == 0 ? [] :
    [
        .. from entry in points from side in "LR" select new OwnAid(entry.Point.NumberOn(side), PointSet, builder => entry.Point.Marker(builder, names, side)),
        .. from entry in points from side in "LR" select new OwnAid(entry.Point.PainOn(side), PointSet, builder => entry.Point.PainArea(builder, names, side)),
        .. from part in description.Parts
           from side in part.Sides ? "LR" : "L"
           from naming in names.All(part, side)
           where naming.Set == TriggerPoint.SkinSet
           select new OwnAid(CopyPrefix + naming.Name, BodySet, builder => builder.Copy((naming.Name, BodySet, naming.Name)) with { Tag = part.Tissue == "skin" ? "CfdSkin" : "" }),
    ];

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        if (points.Count == 0) return;
        Table table = tables.Named(Table), relations = tables.Named(Relations);
        // ToList takes a snapshot, since the rows cannot be removed from a list while it is being
        // walked.
        foreach (var row in table.Rows.ToList()) table.Remove(row);
        foreach (var (row, point) in points)
        {
            foreach (var side in "LR") table.Add(Describe(row, point, side, parts));
        }

        // A written list "1 2" becomes "1_L,1_R,2_L,2_R". This must come before the skin rows are
        // added below: their numbers already carry a side and would get a second one.
        foreach (var row in relations.Rows)
        {
            var numbers = row["trigger_no_list"].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            row["trigger_no_list"] = string.Join(',', numbers.SelectMany(_ => "LR", (number, side) => $"{number}_{side}"));
        }

        // Reads the sided numbers just added to the table and turns the relation round: from the
        // skin that each marker covers to the markers under each piece of skin.
        var underSkin = from row in table.Rows
                        from cover in Covers(row["trigger_no"], parts)
                        where cover.Set == TriggerPoint.SkinSet
                        group row["trigger_no"] by cover;
        foreach (var piece in underSkin)
        {
            relations.Add(new Dictionary<string, string>
            {
                ["name"] = CopyPrefix + piece.Key.Name,
                ["ch_name"] = piece.Key.Chinese.Replace("皮肤", ""),
                ["en_name"] = piece.Key.English,
                ["type"] = "pifu",
                ["trigger_no_list"] = string.Join(',', piece),
            });
        }
    }

    /// <summary>
    /// Names that the part list does not know give null, which OfType drops; the marker itself must
    /// be there.
    /// </summary>
    private static IEnumerable<PartEntry> Covers(string marker, PartList parts) => parts.Find(marker)!.Covers.Split(',').Select(parts.Find).OfType<PartEntry>();

    private static PartEntry WithMargin(PartEntry part) => part with { Lowest = part.Lowest - new Vector3(Margin), Highest = part.Highest + new Vector3(Margin) };

    /// <summary>
    /// One side's row. The muscle comes first in height_muscle, followed by its companions. Only
    /// covers from the muscle's own set go into hide_muscle; the skin over the marker is left to
    /// the relations. For the right side the direction of sight is mirrored in x, as the marker's
    /// is.
    /// </summary>
    private Dictionary<string, string> Describe(TableRow row, TriggerPoint point, char side, PartList parts)
    {
        var (number, isLeft, muscle) = (point.NumberOn(side), side == 'L', parts.Find(names.All(point.Muscle, side)[0].Name)!);
        PartEntry[] shown = [parts.Find(number)!, parts.Find(point.PainOn(side))!, muscle];
        return new()
        {
            ["trigger_no"] = number,
            ["ch_name"] = row["ch_name"] + (isLeft ? "（左）" : "（右）"),
            ["en_name"] = row["en_name"] + (isLeft ? " (left)" : " (right)"),
            ["tenton_quyu"] = point.PainOn(side),
            ["height_muscle"] = string.Join(',', point.Companions.Prepend(point.Muscle).Select(part => names.All(part, side)[0].Name)),
            ["hide_muscle"] = string.Join(',', Covers(number, parts).Where(cover => cover.Set == muscle.Set).Select(cover => cover.Name)),
            ["camera_params"] = AreaCamera.Of(shown, [.. shown.Select(WithMargin)], point.Sight.Direction * new Vector3(isLeft ? 1 : -1, 1, 1)),
        };
    }
}
