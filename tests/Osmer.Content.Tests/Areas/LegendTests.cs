/*
 * Makes attachments, blood streams and strands of cranial nerves from the sample content and
 * checks their colours, and the direction of the pulses, against what is said about them.
 * Attachments carry their colour as a number; the others are made into a mesh first, whose first
 * corner speaks for the whole.
 */
using System.Numerics;
using System.Xml.Linq;
using Osmer.Content.Areas;
using Osmer.Content.Blood;
using Osmer.Content.Body;
using Osmer.Content.Nerves;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests.Areas;

/// <summary>What panels say about colours holds for what is seen on the body.</summary>
public sealed class LegendTests
{
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");
    private static readonly Description Body = Description.Read(Path.Combine(Content, "body"));
    private static readonly PartNames Names = PartNames.Read(Path.Combine(Content, "body"));

    [Fact]
    public void Origins_are_red_and_insertions_blue()
    {
        // Red sits above bit 16 and blue in the lowest byte, so 0xC03020 compares 0xC0 with 0x20
        // and counts as red. The key is what the name starts with once KX_ is gone.
        var ends = new Attachments(Written(Attachments.Table), Content, Body, Names).Aids.ToLookup(aid => aid.Name.Replace("KX_", "")[..2], aid => aid.Colour >> 16 > (aid.Colour & 0xFF));
        Assert.Equal([("Q_", true), ("H_", false)], ends.Select(end => (end.Key, Assert.Single(end.Distinct()))));
    }

    [Theory]
    [InlineData("XueYe_FeiDongMai", false)]
    [InlineData("XueYe_FeiJingMai", true)]
    [InlineData("XueYe_YouXin", false)]
    [InlineData("XueYe_ZuoXin", true)]
    public void Blood_is_red_on_its_way_from_the_lungs(string stream, bool isRed)
    {
        var colour = ColourOf(Circulation.In(Content, Body, Names)!.OwnAids.Single(aid => aid.Name == stream));
        Assert.Equal(isRed, colour.X > colour.Z);
    }

    /// <summary>Pulses run the way that the first texture coordinate grows.</summary>
    [Theory]
    [InlineData("XueYe_FeiDongMai", true)]
    [InlineData("XueYe_FeiJingMai", false)]
    [InlineData("XueYe_TiDongMai", true)]
    [InlineData("XueYe_TiJingMai", false)]
    public void Arteries_lead_away_from_the_heart_and_veins_towards_it(string stream, bool leadsAway)
    {
        var blood = Made(Circulation.In(Content, Body, Names)!.OwnAids.Single(aid => aid.Name == stream));
        // Distance from the heart counts upwards in a stream that leads away and downwards in one
        // that returns, so the sign of the average tells them apart.
        Assert.Equal(leadsAway, blood.Textures.Average(place => place.X) > 0);
    }

    [Fact]
    public void A_strand_of_a_cranial_nerve_has_the_colour_that_the_legend_gives_its_fibres()
    {
        var legend = XDocument.Parse(File.ReadAllText(Path.Combine(Content, "ui", "Nerves", "BottomMenu.xml"))).Descendants("shape")
            .ToDictionary(shape => (string)shape.ElementsAfterSelf("text").Single().Attribute("text.en")!, shape => (string)shape.Attribute("fill")!);
        // Only names whose last piece is exactly three letters of this pattern have a line in the
        // legend to look up; GSE, for one, is looked up as "General somatic motor".
        var strands = new CranialNerves(Written(CranialNerves.Table), Body, Names).OwnAids.Where(aid => aid.Name.Split('_')[^1] is ['G' or 'S', 'S' or 'V', 'E' or 'A']).ToList();
        Assert.NotEmpty(strands);
        Assert.All(strands, strand =>
        {
            var kind = strand.Name[^3..];
            var colour = ColourOf(strand) * 255;
            var said = $"{(kind[0] == 'G' ? "General" : "Special")} {(kind[1] == 'S' ? "somatic" : "visceral")} {(kind[2] == 'E' ? "motor" : "sensory")}";
            // Colours run from 0 to 1 and the legend is text, so (1, 0.5, 0) has to read #FF8000
            // there, in capitals.
            Assert.Equal(legend[said], $"#{(int)MathF.Round(colour.X):X2}{(int)MathF.Round(colour.Y):X2}{(int)MathF.Round(colour.Z):X2}");
        });
    }

    private static Table Written(string table) => Table.Open(table, Path.Combine(Content, "tables", table + ".csv"));

    private static Mesh Made(OwnAid aid) => aid.Make(new AidBuilder([], Names)).Mesh;

    private static Vector3 ColourOf(OwnAid aid) => Made(aid).Colours[0];
}
