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
        Assert.Null(sonograms.Draw("/ultrasound/sonograms/unknown.png"));
    }
}
