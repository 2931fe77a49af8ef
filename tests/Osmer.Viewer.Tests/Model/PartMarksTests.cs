using Osmer.Content.Body;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class PartMarksTests
{
    /// <summary>A rule whose mark nobody bears would fall silent.</summary>
    [Fact]
    public void Each_mark_that_the_viewer_and_the_builder_ask_for_is_on_some_part()
    {
        var names = PartNames.Read(Path.GetFullPath("../body", UiFolder.Find()));
        Assert.Superset(
            new HashSet<string> { PartMarks.FromAfar, PartMarks.LowestOfHead, PartMark.BeforeHeart },
            names.Everywhere.SelectMany(name => name.Marks.Split(' ')).ToHashSet());
    }
}
