/*
 * Checks the look-ups that the definition classes build from the database tables: which row counts
 * when several share a name, what is kept in memory, and when it is read again. Tests write
 * through `database`, which makes the look-ups notice the change, or through SampleContent.Run,
 * which goes past them. Change rows in JSON are also turned into statements and run. As in the
 * other table tests, `content` is created before `database` and disposed after the test case.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Tests.Data;

public sealed class DefinitionTableTests : IDisposable
{
    private readonly SampleContent content = new();
    private readonly DBUtils database = DBUtils._DBInstance();

    public void Dispose() => content.Dispose();

    /// <summary>
    /// V1 has an earlier row named "old", which must not show through. Null stands both for a
    /// number without a row and for one whose last row is not live; the second must not fall back
    /// to an earlier row.
    /// </summary>
    [Theory]
    [InlineData("V1", "new")]
    [InlineData("O'Neil \"V\"", "quoted")]
    [InlineData("GONE", null)]
    [InlineData("EMPTY", null)]
    [InlineData("never", null)]
    public void A_view_is_its_last_row_while_that_is_live(string number, string? name) =>
        Assert.Equal(name, VevaNounDefined.GetInstance().GetNounDBData(number)?.nounName);

    [Fact]
    public void A_changed_view_row_is_the_callers_own()
    {
        VevaNounDefined.GetInstance().GetNounDBData("V1")!.submodelList = "changed";
        Assert.Equal("", VevaNounDefined.GetInstance().GetNounDBData("V1")!.submodelList);
    }

    [Fact]
    public void Look_ups_come_from_memory_until_the_table_is_written_to()
    {
        var parts = SubmodelDefined.GetInstance();
        var femur = parts.GetDefByName("GuGu_L")!;
        femur.LayerInfo = "leaf";
        // This writes to the file without DBUtils, so nothing tells the look-up to read again. The
        // new name stays unseen until the write to veva_submodel further down, while a write to
        // veva_blueform doesn't bring it in.
        SampleContent.Run(content.ChinesePath, "update veva_submodel set sm_ch_name = 'behind'");
        Assert.Same(femur, SubmodelDefined.GetInstance().GetDefByName("GuGu_L"));

        database.DeleteValues("veva_blueform");
        Assert.Same(femur, parts.GetDefByName("GuGu_L"));

        database.UpdataData("veva_submodel", ["label", "L"], ["sm_name", "GuGu_L"]);
        // After the re-read "behind" and "L" come from the table, but "leaf" was only set on the
        // object in memory. It has to be carried over from the old entry.
        Assert.Equal(("behind", "L", "leaf"), (parts.GetDefByName("GuGu_L")!.sm_ch_name, parts.GetDefByName("GuGu_L")!.label, parts.GetDefByName("GuGu_L")!.LayerInfo));
    }

    [Fact]
    public void The_first_row_of_a_part_wins_and_a_bad_number_costs_only_itself()
    {
        database.ExecuteQuery($"""
            insert into veva_submodel (sm_name, sm_ch_name, layer, parent) values
            ('A', 'first', 'two', 'P'), ('A', 'second', 3, 'Q'), ('B', 'b', null, '  '), ('C', 'c', '', '')
            """);
        var parts = SubmodelDefined.GetInstance();

        // The layer 'two' is no number and becomes 0, with one line in the log, while the name
        // beside it is still read. The second row of A, with layer 3, isn't used to fill the gap.
        Assert.Equal(("first", 0), (parts.GetDefByName("A")!.sm_ch_name, parts.GetDefByName("A")!.layer));
        Assert.Single(content.Viewer.Log, line => line.Contains("\"two\"") && line.Contains("layer"));
        Assert.Equal(("P", "", false), (parts.GetParentNameByModelName("A"), parts.GetParentNameByModelName("B"), parts.GetInDependentBoolByModelName("B")));
        // GuGu_L from the sample, A, B and C: the two rows of A count once.
        Assert.Equal(4, parts.GetAllSubModelInfo().Count);
    }

    [Fact]
    public void An_unreadable_table_is_tried_again_only_after_a_change()
    {
        database.ExecuteQuery($"alter table veva_submodel rename to hidden");
        int Failures() => content.Viewer.Log.Count(line => line.StartsWith("please check sql"));

        Assert.Null(SubmodelDefined.GetInstance().GetDefByName("GuGu_L"));
        // The second look-up must not run the failing statement again, hence one failure in the
        // log after two calls.
        Assert.Null(SubmodelDefined.GetInstance().GetDefByName("GuGu_L"));
        Assert.Equal((1, false), (Failures(), DefinedManager.IsParsed("veva_submodel")));
        Assert.NotNull(VevaNounDefined.GetInstance().GetNounDBData("V1"));

        // Renaming through `database` counts as a change, which allows the next attempt.
        database.ExecuteQuery($"alter table hidden rename to veva_submodel");
        Assert.NotNull(SubmodelDefined.GetInstance().GetDefByName("GuGu_L"));
    }

    [Fact]
    public void A_missing_column_is_told_by_name_and_the_rest_is_read()
    {
        database.ExecuteQuery($"alter table veva_submodel drop column label");
        Assert.Equal("股骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")?.sm_ch_name);
        Assert.Single(content.Viewer.Log, line => line.Contains("column label"));
    }

    [Fact]
    public void Assets_come_once_and_in_the_order_of_the_table()
    {
        database.ExecuteQuery($"insert into veva_blueform values ('JR', 'm1'), ('GG', 'b1'), ('JR', 'm2'), ('GG', 'b2'), ('JR', 'b1')");
        var assets = VevaBlueformDefined.GetInstance();
        // The order follows the first row of an asset in the table, not the names asked for and
        // not the first match. JR opens the table with m1, so it leads, although b2 and b1 of GG
        // are asked first and b1 also stands before m2.
        Assert.Equal(["JR", "GG"], assets.GetBlueformNamesByModelNames(["b2", "b1", "m2", "none"]));
        Assert.Equal(["b1", "b2"], assets.GetModelsByBlueformName("GG")!.Select(row => row.model_name));
        Assert.Null(assets.GetModelsByBlueformName("gg"));
    }

    /// <summary>
    /// The last argument lists the rows left afterwards as name:layer, and null means that no
    /// statement may be made. An update finds its row by the key in `old`, so GuGu_L can become N;
    /// if that key is blank, the one in `data` is used. The case of the type doesn't matter, but an
    /// unknown type or missing data gives null.
    /// </summary>
    [Theory]
    [InlineData("INSERT", """{"sm_name":"N","layer":4}""", null, "GuGu_L:,N:4")]
    [InlineData("update", """{"sm_name":"N","layer":4}""", """{"sm_name":"GuGu_L"}""", "N:4")]
    [InlineData("update", """{"sm_name":"GuGu_L","layer":null}""", """{"sm_name":" "}""", "GuGu_L:")]
    [InlineData("delete", """{"sm_name":"GuGu_L"}""", null, "")]
    [InlineData("upsert", """{"sm_name":"GuGu_L"}""", null, null)]
    [InlineData("delete", null, null, null)]
    public void Change_rows_become_statements(string type, string? data, string? old, string? parts)
    {
        // An empty layer gives the first case its "GuGu_L:" without a number.
        database.ExecuteQuery($"update veva_submodel set layer = ''");
        var change = new IncrementalDataDefinition(new JObject { ["type"] = type, ["table"] = "veva_submodel", ["data"] = data, ["old"] = old });
        var statement = new BaseDefined { tableName = "veva_submodel", PrimaryKey = "sm_name" }.GetSqlByUpdateData(change);

        Assert.Equal(parts is null, statement is null);
        Assert.Equal(parts is null, SubmodelDefined.GetInstance().GetSqlByUpdateData(change) is null);
        if (statement is null) return;
        database.ExecuteQuery(statement);
        Assert.Equal(parts, string.Join(',', database.ExecuteQuery($"select * from veva_submodel").Select(row => $"{row["sm_name"]}:{row["layer"]}")));
    }
}
