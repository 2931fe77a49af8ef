/*
 * Runs DeckFiles.Write on small decks made up in a temporary folder, then checks the faults it
 * tells and the files it leaves. xUnit makes a new instance for a test case, so the folder and the
 * bag of faults start fresh, and Dispose clears the folder away afterwards. A test puts pictures,
 * marks, clips or links in place first and builds second, for what a shape refers to must exist by
 * then. WriteDeck wraps a shape in a one-page deck and builds it at once; tests that need several
 * decks or a source folder of their own call DeckFiles.Write themselves.
 */
using System.Collections.Concurrent;
using System.Text;
using System.Text.Json;
using System.Xml.Linq;
using Osmer.Content.Decks;
using Osmer.Engine;

namespace Osmer.Content.Tests;

public sealed class DeckTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// The bag has no order, so tests sort the faults or ask the same of all of them.
    /// </summary>
    private readonly ConcurrentBag<string> faults = [];

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_mistake_costs_its_page_and_is_told_there()
    {
        Directory.CreateDirectory(Path.Combine(folder, "pictures"));
        File.WriteAllBytes(Path.Combine(folder, "pictures", "wide.png"), new Picture(40, 10).ToPng());
        File.WriteAllText(Path.Combine(folder, "own.xml"), """
            <deck name="a" name.en="a">
              <page title="a" title.en="a"><picture file="missing"/></page>
              <page title="a" title.en="a"><picture file="wide"/><point in="FADE" text="a" text.en="a"/></page>
            </deck>
            """);
        // Two decks that fail as a whole: XML that is never closed, and a folder where a file is
        // expected. Neither may keep own.xml from being built.
        File.WriteAllText(Path.Combine(folder, "broken.xml"), "<deck>");
        Directory.CreateDirectory(Path.Combine(folder, "folder.xml"));
        var files = DeckFiles.Write(folder, Path.Combine(folder, "out"), faults);

        Assert.Equal(["broken.xml", "folder.xml", "own.xml, page 1"], faults.Select(fault => fault[(fault.LastIndexOf('/', fault.IndexOf(": ", StringComparison.Ordinal)) + 1)..fault.IndexOf(": ", StringComparison.Ordinal)]).Distinct().Order());
        var slides = XElement.Parse(File.ReadAllText(files.First(file => file.EndsWith("own/ppt_control.xml", StringComparison.Ordinal)))).Elements("Slide").ToList();
        // A deck that can't be read at all still gets a control file, and its first slide tells of
        // the mistake just as the faulty first page of own.xml does.
        Assert.All(["own", "broken", "folder"], deck =>
            Assert.Equal("This page has a mistake", XElement.Parse(File.ReadAllText(Path.Combine(folder, $"out/en/{deck}/ppt_control.xml"))).Element("Slide")!.Attribute("SlideName")!.Value));
        // The second page must come through whole. Its picture has 40 by 10 pixels, so its place
        // must keep the ratio 40 / 10 = 4, whatever its size on the slide.
        var picture = slides[1].Descendants("Image").First();
        Assert.Equal(4, (float)picture.Attribute("w")! / (float)picture.Attribute("h")!);
        // Shapes count from 1 in the order written: the picture is there without a click, while
        // the point, which has an entrance, waits for one.
        Assert.Equal([("1", "noClick"), ("2", "Clicked")], slides[1].Descendants("Animation").Select(step => (step.Attribute("shapeId")!.Value, step.Attribute("type")!.Value)));
    }

    [Theory]
    [InlineData("""<label at="78,5" to="50 50" text="a" text.en="a"/>""", "78,5")]
    [InlineData("""<label at="785 5" to="50 50" text="a" text.en="a"/>""", "785 5")]
    [InlineData("""<picture file="photo" between="10,10,90,90"/>""", "10,10,90,90")]
    [InlineData("""<arrow along="1 2 3 4"/>""", "6 numbers")]
    [InlineData("""<question text="a" text.en="a"><answer text="b" text.en="b"/></question>""", "right")]
    [InlineData("""<mark file="list"/>""", "no copied view")]
    [InlineData("""<model view="A"/><label at="50 5" to="50 50" text="a" text.en="a"/>""", "would cover the <label>")]
    [InlineData("""<mark file="cut-off"/>""", "no copied view")]
    public void A_slip_in_a_shape_is_told_with_its_page(string shape, string expected)
    {
        Write("pictures/photo.png", new Picture(4, 4).ToPng());
        // One mark is valid JSON but no object, the other breaks off after its first brace. Both
        // must end in a told fault, not in an exception.
        Write("marks/list.json", "[]"u8);
        Write("marks/cut-off.json", "{"u8);
        WriteDeck(shape);
        Assert.All(faults, fault => Assert.StartsWith("content/courseware/own.xml, page 1: line 1: ", fault));
        // Assert.All passes on an empty bag, so it is this count that shows the slip was told.
        Assert.Equal(2, faults.Count);
        Assert.All(faults, fault => Assert.Contains(expected, fault));
    }

    /// <summary>What is built is handed on.</summary>
    [Theory]
    [InlineData("""<sound file="{own}"/>""")]
    [InlineData("""<film file="../../own.json"/>""")]
    [InlineData("""<mark file="../../own"/>""")]
    [InlineData("""<mark file="linked"/>""")]
    [InlineData("""<sound file="linked/own.json"/>""")]
    [InlineData("""<picture file="../../photo"/>""")]
    [InlineData("""<picture file="linked"/>""")]
    public void A_deck_takes_no_file_from_elsewhere(string shape)
    {
        // own.json and photo.png lie beside the decks folder, not in it: from decks/clips,
        // "../../own.json" leads to the first of them.
        string own = Path.Combine(folder, "own.json"), decks = Path.Combine(folder, "decks");
        Write("own.json", "{\"mkdata\":\"own\"}"u8);
        Write("photo.png", new Picture(4, 4).ToPng());
        Write("decks/own.xml", Encoding.UTF8.GetBytes($"<deck name='a' name.en='a'><page title='a' title.en='a'>{shape.Replace("{own}", own, StringComparison.Ordinal)}</page></deck>"));
        // The rooms must exist before links can be made in them, for CreateSymbolicLink makes no
        // parent folders.
        foreach (var room in (string[])["marks", "pictures", "clips"]) Directory.CreateDirectory(Path.Combine(decks, room));
        File.CreateSymbolicLink(Path.Combine(decks, "marks", "linked"), own);
        File.CreateSymbolicLink(Path.Combine(decks, "pictures", "linked.png"), Path.Combine(folder, "photo.png"));
        // This link leads to the folder above the decks, so "linked/own.json" looks like a path
        // within clips and yet ends at the outer own.json.
        Directory.CreateSymbolicLink(Path.Combine(decks, "clips", "linked"), folder);

        var files = DeckFiles.Write(decks, Path.Combine(folder, "out"), faults);

        Assert.Equal(2, faults.Count);
        Assert.All(faults, fault => Assert.Contains("nothing is taken from elsewhere", fault));
        // Names that begin with 1 are left out of the comparison. An own.json, photo.png or
        // linked.png taken along under its own name would show up here.
        Assert.Equal(["ground.png", "ppt_control.xml"], files.Select(Path.GetFileName).Distinct().Order().Where(file => !file!.StartsWith('1')));
    }

    [Fact]
    public void A_deck_that_is_a_link_to_a_file_elsewhere_is_no_deck()
    {
        // The name is a marker: if the link were followed, "private" could turn up in a written
        // file, which the last assertion looks for.
        Write("own.xml", "<deck name='private' name.en='private'/>"u8);
        Directory.CreateDirectory(Path.Combine(folder, "decks"));
        File.CreateSymbolicLink(Path.Combine(folder, "decks", "linked.xml"), Path.Combine(folder, "own.xml"));
        var files = DeckFiles.Write(Path.Combine(folder, "decks"), Path.Combine(folder, "out"), faults);
        Assert.All(faults, fault => Assert.Equal("content/courseware/linked.xml: expected a file, found a link that leads out of the folder", fault));
        Assert.DoesNotContain(files, file => File.ReadAllText(file).Contains("private"));
    }

    [Fact]
    public void A_clip_may_be_a_link_to_another_one_of_the_decks()
    {
        Write("clips/long/heart.ogg", "sound"u8);
        // A relative target counts from the link's own folder, so this one is
        // clips/long/heart.ogg, still within the decks. The copy bears the name of the link and
        // holds the bytes of its target.
        File.CreateSymbolicLink(Path.Combine(folder, "clips", "heart.ogg"), "long/heart.ogg");
        WriteDeck("""<sound file="heart.ogg"/>""");
        Assert.Empty(faults);
        Assert.Equal("sound", File.ReadAllText(Path.Combine(folder, "out/en/own/1/heart.ogg")));
    }

    /// <summary>
    /// Written 200,000 times over, each row breaks one limit: depth, as no point is closed; pages,
    /// as the text closes one and opens the next, which makes 200,001; and elements, all on 1 page.
    /// The fault names no page because the deck is refused as a whole.
    /// </summary>
    [Theory]
    [InlineData("<point>", "More than 200 elements lie within each other.")]
    [InlineData("""</page><page title="a" title.en="a">""", "expected at most 500 pages")]
    [InlineData("""<label at="50 5" to="50 50" text="a" text.en="a"/>""", "expected at most 500 pages and 10000 elements, found 1 ")]
    public void A_deck_that_would_hold_up_the_build_is_refused_at_once(string written, string expected)
    {
        WriteDeck(string.Concat(Enumerable.Repeat(written, 200_000)));
        Assert.Equal(2, faults.Count);
        Assert.All(faults, fault => Assert.StartsWith($"content/courseware/own.xml: {expected}", fault));
    }

    [Fact]
    public void A_silent_sound_has_a_step_of_its_own_behind_the_one_for_all_shapes()
    {
        Write("clips/heart.ogg", "sound"u8);
        WriteDeck("""
            <sound file="heart.ogg"/><sound file="heart.ogg" call="stop"/><sound file="heart.ogg" call="stop" name="later"/>
            <step of="all" after="1"/><step of="later" do="mediacall" call="play"/>
            """);
        Assert.Empty(faults);
        var steps = XElement.Parse(File.ReadAllText(Path.Combine(folder, "out/en/own/ppt_control.xml"))).Descendants("Animation");
        // Shape -1 stands for all. The first sound has no call and gets no step of its own; the
        // second gets its stop with the same wait of 1; the third has a written step, so its play
        // appears instead of a stop.
        Assert.Equal([("-1", "1", null), ("2", "1", "stop"), ("3", "0", "play")], steps.Select(step => (step.Attribute("shapeId")!.Value, step.Attribute("waittime")!.Value, step.Attribute("call")?.Value)));
    }

    [Fact]
    public void A_copied_view_brings_along_what_kind_of_view_it_was()
    {
        // mkdata is JSON kept in a string, so it is escaped here and compared unescaped below.
        // ShotCutPath must not reach the output: the comparison takes in all fields and would fail
        // on a further one.
        Write("marks/OSMER_MARK_1", """{"ShotCutPath":"/home/me/1.png","mkdata":"{\"mdatas\":[]}","sceneType":"MODELS","content":"JCMXST001M"}"""u8);
        WriteDeck("""<mark file="OSMER_MARK_1"/>""");
        Assert.Empty(faults);
        using var mark = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "out/en/own/1/OSMER_MARK_OSMER_MARK_1.json")));
        Assert.Equal("""mkdata={"mdatas":[]} sceneType=MODELS content=JCMXST001M""", string.Join(' ', mark.RootElement.EnumerateObject().Select(field => $"{field.Name}={field.Value}")));
    }

    [Fact]
    public void An_upright_photo_of_a_phone_has_an_upright_place()
    {
        using var lying = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(40, 10));
        using var photo = lying.Snapshot().Encode(SkiaSharp.SKEncodedImageFormat.Jpeg, 80);
        // Behind the two bytes at the file's head: "turn it by a quarter".
        var turned = Convert.FromHexString("FFE1002245786966000049492A00080000000100120103000100000006000000" + "00000000");
        var jpeg = photo.ToArray();
        // The deck names the picture without its ending, so an ending in capitals must be found
        // too.
        Write("pictures/IMG_2041.JPG", [.. jpeg[..2], .. turned, .. jpeg[2..]]);
        WriteDeck("""<picture file="IMG_2041"/>""");
        Assert.Empty(faults);
        var picture = XElement.Parse(File.ReadAllText(Path.Combine(folder, "out/en/own/ppt_control.xml"))).Descendants("Image").Single();
        // The pixels lie 40 by 10; turned by a quarter they stand 10 by 40, so height over width
        // is 4.
        Assert.Equal(4, (float)picture.Attribute("h")! / (float)picture.Attribute("w")!);
    }

    [Fact]
    public void The_decks_that_come_along_have_no_mistake()
    {
        // Reads the real decks where they are and sends the output to the temporary folder. The
        // path is resolved against the folder found, not against the current directory.
        DeckFiles.Write(Path.GetFullPath("../courseware", UiFolder.Find()), folder, faults);
        Assert.Empty(faults);
    }

    private void Write(string name, ReadOnlySpan<byte> file)
    {
        // Makes the folders on the way as well, for WriteAllBytes would throw without them.
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, file);
    }

    /// <summary>A deck of one page with this shape.</summary>
    private void WriteDeck(string shape)
    {
        // The shape goes in as raw XML, so it may hold several elements or even close the page and
        // open another.
        File.WriteAllText(Path.Combine(folder, "own.xml"), $"<deck name='a' name.en='a'><page title='a' title.en='a'>{shape}</page></deck>");
        DeckFiles.Write(folder, Path.Combine(folder, "out"), faults);
    }
}
