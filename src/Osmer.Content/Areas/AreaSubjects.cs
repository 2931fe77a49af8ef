using Osmer.Content.Blood;
using Osmer.Content.Body;
using Osmer.Content.Nerves;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>All that is taught by areas, and what the build makes of it: aids, rows and pictures.</summary>
public sealed class AreaSubjects
{
    private readonly Description description;
    private readonly PartNames names;
    private readonly List<IAreaSubject> subjects = [];
    private readonly Lock gate = new();
    private Task<BuiltPart[][]>? alone;

    /// <param name="content">The folder of all that people write.</param>
    public AreaSubjects(string content)
    {
        (description, names) = (Description.Read(Path.Combine(content, "body")), PartNames.Read(Path.Combine(content, "body")));
        if (Written(content, Landmarks.Table) is { } rows) subjects.AddRange([new Landmarks(rows, description.Areas, names), new SkinAreas(rows, description.Areas, names)]);
        if (Written(content, Attachments.Table) is { } muscles) subjects.Add(new Attachments(muscles, content, description, names));
        if (Written(content, TriggerPoints.Table) is { } points) subjects.Add(new TriggerPoints(points, description, names));
        if (Written(content, OralSections.Table) is { } sections) subjects.Add(new OralSections(sections, description, names));
        if (Written(content, Specimen.Table) is { Rows.Count: > 0 } marks) subjects.Add(new Specimen(marks, description));
        if (Written(content, Entrapments.Table) is { Rows.Count: > 0 } places) subjects.Add(new Entrapments(places, description, names));
        if (Written(content, CranialNerves.Table) is { Rows.Count: > 0 } nerves) subjects.Add(new CranialNerves(nerves, description, names));
        if (Circulation.In(content, description, names) is { } blood) subjects.Add(blood);
    }

    /// <summary>The files beside the body's own that aids and pictures depend on.</summary>
    public static string[] Sources(string content) =>
        [.. new[] { Landmarks.Table, Attachments.Table, TriggerPoints.Table, OralSections.Table, Specimen.Table, Entrapments.Table, CranialNerves.Table }
            .Select(table => FileOf(content, table)),
        Muscle.FileIn(content), .. Circulation.FilesIn(content)];

    /// <summary>The aids as tables know them, without a place.</summary>
    public IEnumerable<PartEntry> DraftAids() => subjects
        .SelectMany(subject => subject.Aids.Select(aid => (aid.Name, aid.Set)).Concat(subject.Copies.Select(copy => (copy.Name, copy.Set))))
        .Concat(OwnAids.Select(aid => (aid.Name, aid.Set)))
        .Select(aid => new PartEntry { Name = aid.Name, Set = aid.Set, IsAid = true });

    private IEnumerable<OwnAid> OwnAids => subjects.SelectMany(subject => subject.OwnAids);

    /// <summary>Begins with the aids that need no part of the body. They take long, one after the other, so each subject has a thread beside those that build the parts.</summary>
    public Task<BuiltPart[][]> BuildAlone(MeshStore? store = null)
    {
        var builder = new AidBuilder([], names) { Store = store };
        lock (gate)
        {
            return alone ??= Task.WhenAll(subjects.Select(subject => subject.OwnAids.Where(aid => aid.IsAlone).ToList()).Where(aids => aids.Count > 0)
                .Select(aids => Task.Factory.StartNew(() => SideBySide.Select(aids, aid => aid.Build(builder)), TaskCreationOptions.LongRunning)));
        }
    }

    /// <exception cref="InvalidDataException">An area meets no surface.</exception>
    public List<BuiltPart> BuildAids(IReadOnlyList<BuiltPart> parts, MeshStore? store = null)
    {
#pragma warning disable RS0030 // No frame waits for the content build.
        var ready = BuildAlone(store).GetAwaiter().GetResult().SelectMany(aids => aids).ToDictionary(aid => aid.Name);
#pragma warning restore RS0030
        var builder = new AidBuilder(parts, names) { Store = store };
        builder.Check(description.Areas.Values);
        return
        [
            .. SideBySide.Select(subjects.SelectMany(subject => subject.Aids), builder.Build).OfType<BuiltPart>(),
            .. subjects.SelectMany(subject => subject.Copies).Select(builder.Copy),
            .. SideBySide.Select(OwnAids, aid => aid.IsAlone ? ready[aid.Name] : aid.Build(builder)),
        ];
    }

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        foreach (var subject in subjects) subject.AddRows(tables, parts);
    }

    /// <summary>Writes the pictures of one level of detail, and the icons; gives back the files.</summary>
    public List<string> Paint(IReadOnlyList<BuiltPart> parts, string packaged, Detail level, ParallelOptions cores)
    {
        var builder = new AidBuilder(parts, names);
        var pictures = subjects.SelectMany(subject => subject.Pictures).GroupBy(picture => picture.On.Name).OrderByDescending(ofPart => ofPart.Count())
            .Select(IEnumerable<string> (ofPart) => Write(builder, [.. ofPart], Path.Combine(packaged, "BZJG", level.Name)));
        var icons = subjects.SelectMany(subject => subject.Icons).Select(icon => Draw(builder, icon.Aids, Path.Combine(packaged, AreaIcon.Folder, icon.Name + ".png")));
        // The icons behind the pictures, which take up to seconds for one part: so no core waits for the last of them.
        return [.. SideBySide.Select(pictures.Concat(icons), files => files.ToList(), cores).SelectMany(files => files)];
    }

    private static string FileOf(string content, string table) => Path.Combine(content, "tables", table + ".csv");

    private static Table? Written(string content, string table) =>
        File.Exists(FileOf(content, table)) ? Table.Open($"content/tables/{table}.csv", FileOf(content, table)) : null;

    /// <summary>All pictures of one part.</summary>
    private static IEnumerable<string> Write(AidBuilder builder, List<AreaPicture> pictures, string folder)
    {
        // The viewer holds all pictures of the skin at once, and its areas are large.
        var painter = new AreaPainter(builder.MeshOf(pictures[0].On), pictures[0].On.Tissue == "skin" ? 512 : 1024);
        foreach (var picture in pictures)
        {
            if (painter.Paint(picture.Kind, picture.Strokes) is not { } pixels) continue;
            var path = Path.Combine(folder, picture.Name + ".png");
            Png.WriteWithAlpha(path, painter.Size, painter.Size, pixels);
            yield return path;
        }
    }

    private static IEnumerable<string> Draw(AidBuilder builder, IReadOnlyList<Aid> aids, string path)
    {
        List<BuiltPart> built = [.. aids.Select(aid => builder.Build(aid with { Colour = Tints.Chosen })).OfType<BuiltPart>()];
        if (built.Count == 0) yield break;
        var area = aids[0].Site.Area;
        AreaIcon.Save(path, built, area.Parts.Select(builder.MeshOf), area.From);
        yield return path;
    }
}
