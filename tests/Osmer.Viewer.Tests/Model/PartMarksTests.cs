/*
 * Checks that the body's data and the viewer's code use the same words: the marks in the part
 * names, and the sides from which parts and groups are seen. The files are found from the folder
 * that UiFolder.Find gives, so an edit to the data alone can make a test fail.
 */
using Osmer.Content.Body;
using Osmer.Content.Tables;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class PartMarksTests
{
    /// <summary>A rule whose mark nobody bears would fall silent.</summary>
    [Fact]
    public void Each_mark_that_the_viewer_and_the_builder_ask_for_is_on_some_part()
    {
        var names = PartNames.Read(Path.GetFullPath("../body", UiFolder.Find()));
        // The first set must lie within the second, so the data may hold further marks.
        Assert.Superset(
            new HashSet<string> { PartMarks.FromAfar, PartMarks.LowestOfHead, PartMark.BeforeHeart },
            names.Everywhere.SelectMany(name => name.Marks.Split(' ')).ToHashSet());
    }

    /// <summary>With a word that it doesn't know, any side would do.</summary>
    [Fact]
    public void The_viewer_knows_each_side_from_which_people_see_parts_and_groups()
    {
        var groups = from file in (string[])["tables/res_model_parent.csv", "relations/other_names.csv"]
                     from row in Table.Open(file, Path.GetFullPath("../" + file, UiFolder.Find())).Rows
                     from side in row["seen"].Split(' ', StringSplitOptions.RemoveEmptyEntries)
                     select side;
        Assert.All(groups.Concat(PartMark.Sides).Distinct(), side => Assert.NotNull(UsualSides.Find([], side)));
    }
}
