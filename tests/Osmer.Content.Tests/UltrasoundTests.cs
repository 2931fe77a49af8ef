using Osmer.Content.Body;
using Osmer.Content.Ultrasound;

namespace Osmer.Content.Tests;

public sealed class UltrasoundTests
{
    /// <summary>Fails when a tendon has been moved away from under its probe, or a bone in front of it.</summary>
    [Fact]
    public void Every_sonogram_shows_its_own_tendon_below_the_skin_and_begins_at_the_side_that_its_text_says()
    {
        var content = Path.Combine(SampleContentTests.Root(), "content");
        var sonograms = new Sonograms(content);
        var seen = Lessons.Read(content)!.Positions.ToDictionary(position => position, position => sonograms.SeenAt(position).ToList());
        Assert.All(seen, picture => Assert.Superset(new HashSet<string> { "skin", picture.Key.Row["part"] }, picture.Value.ToHashSet()));

        // The parts come in their order from the left.
        foreach (var (name, left, right) in new[] { ("Infraspinatus, long axis", "deltoid_back", "deltoid_middle"), ("Musculotendinous junction, long axis", "pectoralis_sternal", "arm_veins") })
            Assert.Equal([left, right], seen.Single(picture => picture.Key.Row["name@en"] == name).Value.Where(part => part == left || part == right));
        // Cut across, this tendon is one oval: no flesh reaches down beside it.
        Assert.DoesNotContain("soleus", seen.Single(picture => picture.Key.Row["name@en"] == "Calcaneal tendon, short axis").Value);
        Assert.Null(sonograms.Draw("/ultrasound/sonograms/unknown.png"));
    }

    /// <summary>The texts teach to measure what the probe lies on, and a healthy body has healthy sizes. In millimetres, from the front to the back of the picture's strip.</summary>
    [Theory]
    [InlineData("biceps_long", "across", 2.5, 5)]
    [InlineData("patellar_ligament", "along", 3, 5)]
    [InlineData("rectus_femoris vastus_intermedius", "along", 6, 9)]
    [InlineData("tibial_collateral", "along", 2, 5)]
    [InlineData("calcaneal_tendon", "along", 4, 6)]
    [InlineData("calcaneal_tendon", "across", 4, 6)]
    [InlineData("tibialis_anterior", "across", 3, 6)]
    [InlineData("fibularis_longus", "across", 3, 6)]
    public void A_tendon_is_as_thick_as_healthy_ones_are(string tendons, string lies, double least, double most)
    {
        const float Step = 0.1f, Above = 10, Below = 30;
        var content = Path.Combine(SampleContentTests.Root(), "content");
        var named = tendons.Split(' ');
        var position = Lessons.Read(content)!.Positions.First(position => position.Row["part"] == named[0] && position.Row["lies"] == lies);
        var parts = Description.Read(Path.Combine(content, "body")).Described.Parts.FindAll(part => named.Contains(part.Name));
        var thick = Step * Enumerable.Range(0, (int)((Above + Below) / Step)).Count(i => parts.Exists(part => part.Whole.Distance(position.Place + position.Outward * (Above - i * Step)) < 0));
        Assert.InRange(thick, least, most);
    }
}
