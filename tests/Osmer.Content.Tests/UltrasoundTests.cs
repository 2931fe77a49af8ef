using Osmer.Content.Ultrasound;

namespace Osmer.Content.Tests;

public sealed class UltrasoundTests
{
    /// <summary>Fails when a tendon has been moved away from under its probe, or a bone in front of it.</summary>
    [Fact]
    public void Every_sonogram_shows_its_own_tendon_below_the_skin()
    {
        var content = Path.Combine(SampleContentTests.Root(), "content");
        var sonograms = new Sonograms(content);
        Assert.All(Lessons.Read(content)!.Positions, position => Assert.Superset(new HashSet<string> { "skin", position.Row["part"] }, sonograms.SeenAt(position).ToHashSet()));
        Assert.Null(sonograms.Draw("/ultrasound/sonograms/unknown.png"));
    }
}
