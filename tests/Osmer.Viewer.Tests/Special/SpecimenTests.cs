/*
 * Checks the menu of marks by writing rows for one specimen, asking for its groups and flattening
 * them into one line of text. Groups and marks share a table and are tied together by parent_name.
 */
using Osmer.Special;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Special;

/// <summary>The menu that the rows of a specimen's marks make.</summary>
public sealed class SpecimenTests : IDisposable
{
    private readonly SampleContent content = new(new TestHost());

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("SKULL", "front(1.a 2.b 3.c) shared(plain)")]
    [InlineData("OTHER", "shared(plain)")]
    public void Marks_stand_in_order_under_the_groups_that_have_a_row(string view, string menu)
    {
        // P3 is inserted first, so only sorting puts it last. P4 names a parent that does not
        // exist and G2 has no marks, so both drop out. G3 and P5 belong to "root" and appear for
        // either view.
        SampleContent.Run(content.ChinesePath, """
            create table zsmx_mark_info (name text, ch_name text, sort integer, en_name text, parent_name text, nounNo text, icon_url text, camera_params text, description text);
            insert into zsmx_mark_info (name, ch_name, sort, parent_name, nounNo) values
                ('P3', 'c', 3, 'G1', 'SKULL'), ('G1', 'front', 0, 'root', 'SKULL'), ('P1', 'a', 1, 'G1', 'SKULL'), ('P2', 'b', 2, 'G1', 'SKULL'),
                ('P4', 'lost', 4, 'nobody', 'SKULL'), ('G2', 'empty', 0, 'root', 'SKULL'), ('G3', 'shared', 0, 'root', 'root'), ('P5', 'plain', 0, 'G3', 'root');
            """);
        var groups = ZSMXDefined.Instance.GetMultiStyleListByNounNo(view);
        // Writes a group as name(marks); P5, whose sort is 0, comes without a number.
        Assert.Equal(menu, string.Join(' ', groups.Select(group => $"{group.ch_name}({string.Join(' ', group.children.Select(mark => mark.ch_name))})")));
    }
}
