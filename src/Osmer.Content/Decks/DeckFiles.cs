/*
 * Builds slides for a player from each XML deck in a folder, once for each of two languages. The
 * static Write starts a task with its own DeckFiles for each deck and language and gathers the
 * paths they wrote; the tasks share the bag of faults. Within a task, the other Write reads the
 * deck, WriteControl draws the slides out of WritePage, and WriteContent saves a page's files and
 * returns the element that names them. A fault in one page becomes a page that tells it, and the
 * others are still made.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml.Linq;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Content.Decks;

/// <summary>
/// Makes a folder for each written deck and language, as the player reads it: a control file, and the files of each page.
/// A page with a fault tells it in the place of its content; a deck that can't be read at all is one such page.
/// </summary>
/// <param name="faults">What the author has to mend, a line for each.</param>
public sealed class DeckFiles(string source, string folder, string language, ConcurrentBag<string> faults)
{
    private const float EffectSeconds = 0.4f;

    /// <summary>The player adds this to the height of each row of a question.</summary>
    private const int RowGap = 25;

    /// <summary>Nobody writes more, and to draw them would hold up the build.</summary>
    private const int MostPages = 500, MostElements = 10_000;

    private const int TrueOrFalse = 1, Choice = 2;

    private static readonly string[] Languages = ["zh", "en"];

    private readonly DeckMaterial material = new(Path.GetDirectoryName(Path.GetFullPath(source))!);
    /// <summary>
    /// Needs no lock: an instance belongs to one deck in one language, and its Write runs on a
    /// single task. A path can stand here twice, since a page that fails after its ground is saved
    /// gets a fault page with a ground of the same name.
    /// </summary>
    private readonly List<string> files = [];

    private string FileName => $"content/courseware/{Path.GetFileName(source)}";

    /// <summary>Tells the files that it has written.</summary>
    public static List<string> Write(string sources, string output, ConcurrentBag<string> faults) => Directory.Exists(sources)
        ? [.. Directory.GetFileSystemEntries(sources, "*.xml").SelectMany(source => Languages.Select(language => (source, language)))
            .Select(deck => Task.Run(new DeckFiles(deck.source, Path.Combine(output, deck.language, Path.GetFileNameWithoutExtension(deck.source)), deck.language, faults).Write))
#pragma warning disable RS0030 // No frame waits for the content build.
            .ToList().SelectMany(writing => writing.GetAwaiter().GetResult())]
#pragma warning restore RS0030
        : [];

    /// <summary>
    /// These become a page that tells the fault. PagePainter.Fault makes a FormatException, and a
    /// number that can't be read throws one too; any other exception leaves the task and comes out
    /// of the static Write.
    /// </summary>
    private static bool IsFault(Exception error) => error is System.Xml.XmlException or FormatException or IOException or UnauthorizedAccessException;

    private static JsonObject? ObjectIn(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static XAttribute Attribute(string name, object value) => new(name, value);

    private static string Needed(XElement written, string name) => (string?)written.Attribute(name) ?? throw PagePainter.Fault(written, $"a <{written.Name}> lacks its '{name}'");

    /// <summary>A living body fills the whole stage.</summary>
    private static readonly SKRectI BodyPlace = new(PagePainter.StageLeft, 0, PagePainter.Width, PagePainter.Height);

    /// <summary>
    /// On such a page Uncovered refuses pictures, labels, arrows and films that reach past x = 880.
    /// Points pass, because a body also makes PagePainter.Ground choose the narrow column, so that
    /// they end at 804.
    /// </summary>
    private static bool HasBody(XElement page) => page.Elements().Any(shape => shape.Name.LocalName is "mark" or "model");

    /// <summary>What is drawn on the page would lie under its living body, which turns as no label does.</summary>
    private static SKRectI Uncovered(XElement shape, SKRectI place) => !HasBody(shape.Parent!) || !place.IntersectsWith(BodyPlace) ? place : throw PagePainter.Fault(
        shape, $"the living body of this page fills the stage and would cover the <{shape.Name}>: give that a page of its own, or a place at the left of the stage");

    /// <summary>
    /// In pixels of the page. The stage is 1000 wide and high and begins at 900, 40, so between="10
    /// 20 60 70" gives x 1000, y 240, w 500, h 500.
    /// </summary>
    private static XAttribute[] At(SKRectI place) => [Attribute("x", place.Left), Attribute("y", place.Top), Attribute("w", place.Width), Attribute("h", place.Height)];

    /// <summary>
    /// The id is the pen's place among the pens, from 0, since Select hands in the index. It is no
    /// shape number: pens aren't in the list in which steps look for names.
    /// </summary>
    private static XElement PenOf(XElement pen, int id) => new(
        "PaintPen",
        Attribute("id", id),
        Attribute("type", Needed(pen, "shape")),
        Attribute("appearTime", Needed(pen, "from")),
        Attribute("endTime", Needed(pen, "until")),
        At(PagePainter.Between(pen)));

    /// <summary>An effect is written "FLY LEFT"; a step with "after" comes by itself.</summary>
    private static XElement StepOf(XElement written, int shape, string action, string effect, string? after)
    {
        var words = effect.Split(' ');
        return new XElement(
            "Animation",
            Attribute("shapeId", shape),
            Attribute("action", action),
            Attribute("type", after is null ? "Clicked" : "noClick"),
            Attribute("waittime", after ?? "0"),
            written.Attribute("call"),
            Attribute("mode", words[0]),
            Attribute("modetime", (float?)written.Attribute("seconds") ?? EffectSeconds),
            Attribute("direction", words.ElementAtOrDefault(1) ?? "NONE"));
    }

    /// <summary>
    /// Yields first the entrances of what is there from the start, then the steps in the order of
    /// the page's elements. A shape's number is its place in the list plus 1, as in WriteContent,
    /// so both must use the same list.
    /// </summary>
    private static IEnumerable<XElement> StepsOf(XElement page, List<XElement> shapes)
    {
        // What nothing brings in is there from the start.
        var entering = page.Elements("step").Where(step => (string?)step.Attribute("do") is null or "entr").Select(step => (string?)step.Attribute("of")).ToHashSet();
        // A shape without a name counts as "", so that it isn't taken for the target of a step
        // that lacks its 'of', which puts null into the set.
        var withoutEntrance = shapes.Index().Where(shape => shape.Item.Attribute("in") is null && !entering.Contains((string?)shape.Item.Attribute("name") ?? "")).ToList();
        // The step for all shapes starts sounds, unless a later one does.
        var started = page.Elements("step").Where(step => (string?)step.Attribute("do") == "mediacall").Select(step => (string?)step.Attribute("of")).ToHashSet();
        var silent = withoutEntrance.FindAll(shape => shape.Item.Attribute("call") is not null && !started.Contains((string?)shape.Item.Attribute("name")));
        foreach (var (index, shape) in withoutEntrance)
        {
            if (!entering.Contains("all")) yield return StepOf(shape, index + 1, "entr", "NONE", "0");
        }
        // Walks through all elements, not only the steps, so that a shape's own 'in' takes its
        // turn where the shape is written.
        foreach (var written in page.Elements())
        {
            var after = (string?)written.Attribute("after");
            if ((string?)written.Attribute("in") is { } effect) yield return StepOf(written, shapes.IndexOf(written) + 1, "entr", effect, after);
            if (written.Name != "step") continue;
            var name = (string?)written.Attribute("of");
            // -1 stands for all shapes and 0 for a name that wasn't found, as FindIndex gives -1
            // and 1 is added; from 1 on it is the shape's number.
            var shape = name == "all" ? -1 : shapes.FindIndex(other => (string?)other.Attribute("name") == name) + 1;
            if (shape == 0) throw PagePainter.Fault(written, $"no shape of the page is named '{name}'");
            yield return StepOf(written, shape, (string?)written.Attribute("do") ?? "entr", (string?)written.Attribute("mode") ?? "NONE", after);
            if (shape != -1) continue;
            // These come by themselves even if the step for all waits for a click; their wait is
            // then "0".
            foreach (var (index, sound) in silent) yield return StepOf(sound, index + 1, "entr", "NONE", after ?? "0");
        }
    }

    private List<string> Write()
    {
        try
        {
            if (Directory.Exists(source)) throw new FormatException("expected a file, found a folder");
            if (OrdinaryFile.Within(Path.GetDirectoryName(Path.GetFullPath(source))!, Path.GetFileName(source)) is null)
                throw new FormatException("expected a file, found a link that leads out of the folder");
            using var written = OrdinaryFile.OpenRead(source);
            var deck = XmlTree.Read(written);
            var pages = deck.Elements("page").ToList();
            // Skip and Any look no further than the first element too many; the full count is made
            // only for the message. Exactly 500 pages and 10,000 elements still pass.
            if (pages.Count > MostPages || deck.Descendants().Skip(MostElements).Any())
                throw new FormatException($"expected at most {MostPages} pages and {MostElements} elements, found {pages.Count} and {deck.Descendants().Count()}");
            // Select is lazy: the pages are made while WriteControl builds its element, so the
            // control file is saved after theirs. The deck's name is read before that; if it is
            // missing, no page is made and the whole deck becomes one fault page.
            WriteControl(new PagePainter(language, material).TextOf(deck, "name"), deck.Attribute("mode"), pages.Select((page, index) => WritePage(page, index + 1, pages.Count)));
        }
        catch (Exception error) when (IsFault(error))
        {
            faults.Add(PagePainter.Short($"{FileName}: {error.Message}"));
            // The deck's own name may be what is missing, so the file's name is used.
            WriteControl(Path.GetFileNameWithoutExtension(source), null, [WriteContent(PagePainter.FaultPage($"{FileName}: {error.Message}"), 1, 1)]);
        }

        return files;
    }

    private void WriteControl(string name, XAttribute? mode, IEnumerable<XElement> slides)
    {
        var control = new XElement("SlideDoc", Attribute("name", name), Attribute("width", PagePainter.Width), Attribute("height", PagePainter.Height), mode, slides);
        Save("ppt_control.xml", System.Text.Encoding.UTF8.GetBytes(control.ToString()));
    }

    /// <summary>
    /// A page that fails keeps its number: the third of five still reads 3 / 5. The WriteContent in
    /// the catch is outside of the try, so a fault there, such as a disk that can't be written,
    /// goes on to Write.
    /// </summary>
    private XElement WritePage(XElement page, int number, int count)
    {
        try
        {
            return WriteContent(page, number, count);
        }
        catch (Exception error) when (IsFault(error))
        {
            faults.Add(PagePainter.Short($"{FileName}, page {number}: {error.Message}"));
            return WriteContent(PagePainter.FaultPage($"{FileName}, {error.Message}"), number, count);
        }
    }

    private XElement WriteContent(XElement page, int number, int count)
    {
        var painter = new PagePainter(language, material);
        // A shape's place in this list plus 1 is its id, the shapeId in its steps and, for drawn
        // shapes and questions, the name of its file. Unknown elements stay in, so that Draw can
        // refuse them.
        var shapes = page.Elements().Where(written => written.Name.LocalName is not ("step" or "mark" or "model" or "pen")).ToList();
        // Must come before the first Draw: it sets the column's width and the height at which the
        // first point begins. Each point then moves that height down, so a painter serves one page
        // only.
        var ground = painter.Ground(page, number, count);
        Save($"{number}/ground{ground.Extension}", ground.File);
        var steps = StepsOf(page, shapes).ToList();
        foreach (var (index, step) in steps.Index()) step.SetAttributeValue("id", index);
        var numbered = shapes.Select((shape, index) => (Shape: shape, Id: index + 1))
            .ToLookup(one => one.Shape.Name.LocalName is "sound" or "film" or "question" ? one.Shape.Name.LocalName : "image");
        return new XElement(
            "Slide",
            Attribute("SlideName", painter.TextOf(page, "title")),
            Attribute("pageNum", number),
            new XElement("BackGrounds", new XElement("BackGround", Attribute("Filename", "ground" + ground.Extension))),
            new XElement("Images",
                numbered["image"].Select(one => WriteImage(one.Shape, painter.Draw(one.Shape), number, one.Id)),
                page.Elements("mark").Select(mark => WriteMark(mark, number))),
            new XElement("Videos", numbered["film"].Select(one =>
                WriteClip("Video", one.Shape, number, one.Id, Attribute("isPlayAudio", true), At(Uncovered(one.Shape, PagePainter.Between(one.Shape)))))),
            new XElement("Audios", numbered["sound"].Select(one => WriteClip("Audio", one.Shape, number, one.Id))),
            new XElement("Qas", numbered["question"].Select(one => WriteQuestion(one.Shape, painter, number, one.Id))),
            new XElement("PaintPens", page.Elements("pen").Select(PenOf)),
            page.Elements("model").Select(model => new XElement("Model", Attribute("modelId", Needed(model, "view")), At(BodyPlace))),
            new XElement("Animtions", steps));
    }

    /// <summary>The deck brings the mark's state along, so that it needs no server. A copied view has the state within it, and beside that what kind of view it was.</summary>
    private XElement WriteMark(XElement mark, int page)
    {
        var written = OrdinaryFile.ReadAllText(material.PathOf(mark, "marks", "", ".json"));
        var name = Needed(mark, "file");
        var copied = ObjectIn(written) ?? throw PagePainter.Fault(mark, $"'{name}' in content/courseware/marks is no copied view");
        // A file without 'mkdata' is the state itself, so its whole text goes in as a string:
        // {"a":1} becomes {"mkdata":"{\"a\":1}"}.
        if (!copied.ContainsKey("mkdata")) copied = new JsonObject { ["mkdata"] = written };
        // Where the picture lay on the author's computer is nobody's business.
        copied.Remove("ShotCutPath");
        Save($"{page}/OSMER_MARK_{name}.json", JsonSerializer.SerializeToUtf8Bytes(copied));
        return new XElement("Image", Attribute("Filename", $"OSMER_MARK_{name}.png"), At(BodyPlace));
    }

    private XElement WriteImage(XElement written, DrawnShape shape, int page, int id) =>
        WriteElement("Image", page, id, id + shape.Extension, shape.File, At(Uncovered(written, shape.Place)));

    private XElement WriteClip(string kind, XElement clip, int page, int id, params object[] more) =>
        WriteElement(kind, page, id, Needed(clip, "file"), OrdinaryFile.ReadAllBytes(material.PathOf(clip, "clips", "")), more);

    /// <summary>One without answers is a statement, which is right or not.</summary>
    private XElement WriteQuestion(XElement written, PagePainter painter, int page, int id)
    {
        var isStatement = !written.HasElements;
        if (!isStatement && !written.Elements("answer").Any(answer => (bool?)answer.Attribute("right") == true))
            throw PagePainter.Fault(written, $"none of the answers to '{painter.TextOf(written, "text")}' is right: one needs right=\"true\"");
        // A statement is its own only answer, with its own 'right'; where that attribute is
        // missing, the answer counts as wrong.
        var answers = (isStatement ? [written] : written.Elements("answer")).Select(answer =>
            new XElement("Answer",
                Attribute("content", painter.TextOf(answer, "text")),
                Attribute("isAnswer", (bool?)answer.Attribute("right") == true ? "True" : "False"))).ToList();
        var question = new XElement("Question", Attribute("content", painter.TextOf(written, "text")), Attribute("type", isStatement ? TrueOrFalse : Choice), answers);
        var (place, rows) = (PagePainter.Between(written), isStatement ? 3 : answers.Count + 1);
        // The height told is that of one row, less the gap. On the whole stage, 1000 high, four
        // answers and the text make 5 rows: 1000 / 5 - 25 = 175. A statement counts as 3 rows: 333
        // - 25 = 308.
        place.Bottom = place.Top + place.Height / rows - RowGap;
        return WriteElement("Qa", page, id, $"{id}.xml", System.Text.Encoding.UTF8.GetBytes(new XElement("library", question).ToString()), At(place));
    }

    /// <summary>
    /// The shapeId must be the number that StepsOf gives the same shape, or its steps would move
    /// another one.
    /// </summary>
    private XElement WriteElement(string kind, int page, int id, string fileName, byte[] file, params object[] more)
    {
        Save($"{page}/{fileName}", file);
        return new XElement(kind, Attribute("id", id), Attribute("shapeId", id), Attribute("Filename", fileName), more);
    }

    private void Save(string name, byte[] bytes)
    {
        files.Add(Path.Combine(folder, name));
        SafeFile.Write(files[^1], bytes);
    }
}
