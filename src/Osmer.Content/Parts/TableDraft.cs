/*
 * Fills one shared set of tables with entries made from part names, where a full build would need
 * the body itself. Of reads descriptions, names and tables under the content folder, then runs the
 * row-adding classes one after another on those same tables. PartsOf and EntryOf turn each naming
 * into the entry that these classes look up.
 */
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Motion;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Finishes the tables from the names of the parts alone, without building the body; positions and cameras mean nothing then.</summary>
public static class TableDraft
{
    public static (Dictionary<Table, List<string[]>> Chinese, Dictionary<Table, List<string[]>> English) Of(string content)
    {
        var described = Description.Read(Path.Combine(content, "body")).Parts;
        var names = PartNames.Read(Path.Combine(content, "body"));
        // A part with Sides is named for L and R, another for L alone; two namings a side thus
        // make four entries or two.
        var parts = PartsOf(described, names);
        var areas = new AreaSubjects(content);
        var tables = TableFolder.Read(Path.Combine(content, "tables"), "content/tables");
        // Must come first, as each later step takes its parts from this result.
        var all = BodyRows.AddTo(
            tables, new BodyCatalogue("", [.. parts, .. areas.DraftAids(), .. Acupuncture.Ear.Entries(content)], names.Groups),
            TableFolder.Read(Path.Combine(content, "texts"), "content/texts"));
        new MuscleRows(tables, all, names.Groups, Muscle.ReadAll(content, all)).AddAll();
        // Without a body no point is surveyed, hence the empty dictionary.
        Acupuncture.AcupunctureRows.AddTo(tables, all, content, new Dictionary<string, Acupuncture.SurveyedPoint>());
        areas.AddRows(tables, all);
        AnimationRows.AddTo(tables, all, Animations.In(content));
        new Ultrasound.UltrasoundRows(tables, all, Posture.None).AddAll(Ultrasound.Lessons.Read(content));
        new SearchRows(tables, all, content).AddAll(names.Groups);
        return TableFolder.Finish(tables, all);
    }

    /// <summary>The parts as far as their names tell of them.</summary>
    public static IEnumerable<PartEntry> PartsOf(IEnumerable<Part> described, PartNames names) =>
        from part in described
        from side in part.Sides ? "LR" : "L"
        from naming in names.All(part, side)
        select EntryOf(naming) with { Tissue = part.Tissue };

    /// <summary>
    /// A naming has no tissue, so PartsOf sets it afterwards; a missing group becomes an empty
    /// string.
    /// </summary>
    public static PartEntry EntryOf(PartNaming naming) => new()
    {
        Name = naming.Name,
        Set = naming.Set,
        System = naming.System,
        Region = naming.Region,
        Group = naming.Group ?? "",
        Layer = naming.Layer,
        Chinese = naming.Chinese,
        English = naming.English,
        Only = naming.Only,
        Marks = naming.Marks,
    };
}
