using System.Collections.Concurrent;
using System.Xml.Linq;
using Osmer.Content.Decks;
using Osmer.Engine;

namespace Osmer.Content.Tests;

public sealed class DeckTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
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
        File.WriteAllText(Path.Combine(folder, "broken.xml"), "<deck>");
        var files = DeckFiles.Write(folder, Path.Combine(folder, "out"), faults);

        Assert.Equal(["broken.xml", "own.xml, page 1"], faults.Select(fault => fault[(fault.LastIndexOf('/', fault.IndexOf(": ", StringComparison.Ordinal)) + 1)..fault.IndexOf(": ", StringComparison.Ordinal)]).Distinct().Order());
        var slides = XElement.Load(files.First(file => file.EndsWith("own/ppt_control.xml", StringComparison.Ordinal))).Elements("Slide").ToList();
        Assert.Equal("This page has a mistake", XElement.Load(Path.Combine(folder, "out/en/own/ppt_control.xml")).Element("Slide")!.Attribute("SlideName")!.Value);
        var picture = slides[1].Descendants("Image").First();
        Assert.Equal(4, (float)picture.Attribute("w")! / (float)picture.Attribute("h")!);
        Assert.Equal([("1", "noClick"), ("2", "Clicked")], slides[1].Descendants("Animation").Select(step => (step.Attribute("shapeId")!.Value, step.Attribute("type")!.Value)));
    }

    [Fact]
    public void The_decks_that_come_along_have_no_mistake()
    {
        DeckFiles.Write(Path.GetFullPath("../courseware", UiFolder.Find()), folder, faults);
        Assert.Empty(faults);
    }
}
