/*
 * Checks DBUtils and DbRepository against sample database files: binding of values, the life of
 * result rows, the choice of file by language, the mapping of rows to objects and the behaviour on
 * bad input. xUnit builds a new instance for a test case, so `content` is created first,
 * `database` is fetched next, and Dispose ends the sample content afterwards. The tests write
 * through `database` or a repository, read back, and look into the viewer's log for what was
 * reported.
 */
namespace Osmer.Viewer.Tests.Data;

public sealed class DatabaseTests : IDisposable
{
    private readonly SampleContent content = new();
    private readonly DBUtils database = DBUtils._DBInstance();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Values_are_bound_whatever_they_hold()
    {
        const string nasty = "x'); drop table veva_noun; -- \\ \"";
        // What stands in braces is bound as a value and not pasted into the statement, so the
        // quotes, the semicolon and the dashes of `nasty` have to arrive as one name, and null as
        // an empty column. An array in braces, as after `in` below, stands for a list: two names
        // find two rows.
        database.ExecuteQuery($"insert into veva_blueform values ({nasty}, {default(string)})");
        database.InsertValues("veva_blueform", ["b", nasty]);
        database.UpdataData("veva_blueform", ["model_name", "m'"], ["blueform_name", nasty]);

        Assert.Equal("m'", Assert.Single(database.ExecuteQuery($"select * from veva_blueform where blueform_name = {nasty}"))["model_name"]);
        Assert.Equal(2, database.ExecuteQuery($"select * from veva_blueform where blueform_name in {new[] { nasty, "b" }}").Count);

        // A last condition without a value is ignored.
        database.DeleteValues("veva_blueform", ["blueform_name", "b", "model_name"]);
        Assert.Single(database.ExecuteQuery($"select * from veva_blueform"));
    }

    [Fact]
    public void Rows_stay_readable_after_other_queries_and_after_closing()
    {
        var outer = database.ExecuteQuery($"select nounNo, id from veva_noun order by id");
        var names = new List<string>();
        foreach (var row in outer)
        {
            names.AddRange(database.ExecuteQuery($"select nounName from veva_noun where id = {row["id"]}").Select(inner => inner["nounName"]));
            // Closing happens while `outer` is still being walked. That works only if the rows are
            // held in memory and the next query opens the file again by itself.
            database.CloseAllDB();
        }
        Assert.Equal(["old", "new", "quoted", "gone", "empty"], names);
    }

    [Fact]
    public void The_language_chooses_the_file_and_the_repository_keeps_the_Chinese_one()
    {
        Assert.Equal("股骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")?.sm_ch_name);

        MultiLanguageSystem.Instance.SetLanguage("en");
        Assert.Equal("Femur", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")?.sm_ch_name);
        Assert.Equal("股骨", DbRepository<veva_submodel>.SelectFromSqlite(part => part.sm_name == "GuGu_L")?.sm_ch_name);

        // Going back must also drop what was looked up in English, or "Femur" would still come
        // from memory.
        MultiLanguageSystem.Instance.SetLanguage("cn");
        Assert.Equal("股骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")?.sm_ch_name);
    }

    [Fact]
    public void Records_are_stored_and_read_by_the_names_of_their_members()
    {
        database.CreateTable<Note>();
        // The second call has to accept the table that is already there.
        database.CreateTable<Note>();
        database.Insert(new Note { title = "a", size = 7, ratio = 0.5f });
        database.ExecuteQuery($"alter table Note drop column missing");

        var note = Assert.Single(database.SelectTableDataByField<Note>("Note"));
        // The size comes back as 7, but the ratio of 0.5 as 0. The column of `missing` is gone, so
        // the field keeps the "made" of its initializer, and the log names it once.
        Assert.Equal(("a", 7, 0f, "made"), (note.title, note.size, note.ratio, note.missing));
        Assert.Single(content.Viewer.Log, line => line == "result not found Fields: missing");
        Assert.Equal("size", DBUtils.Property<Note>(row => row.size));

        Assert.Equal("V1", database.GetDataByProperty<veva_noun>($"select * from veva_noun where id = {1}")[0].nounNo);
        // Here a result without columns for the other properties is an error, whereas
        // SelectTableDataByField above only logs the gap and goes on.
        Assert.Throws<InvalidOperationException>(() => database.GetDataByProperty<veva_noun>($"select id from veva_noun"));
        Assert.Equal([true, false, true], database.GetDataByProperty<Choice>($"select 1 as IsOn union all select 0 union all select 'true'").Select(row => row.IsOn));
    }

    [Fact]
    public void A_bad_statement_is_told_and_gives_no_rows()
    {
        Assert.Empty(database.ExecuteQuery($"select * from nowhere"));
        Assert.Contains("please check sql ,select * from nowhere", content.Viewer.Log);
        Assert.Contains(content.Viewer.Log, line => line.StartsWith("异常为     ") && line.Contains(content.ChinesePath));
    }

    [Fact]
    public void A_damaged_or_missing_file_is_told_by_name_and_left_alone()
    {
        // The file has to be closed before it is overwritten, so that the next look-up opens it
        // anew and meets 5000 characters that are no database.
        database.CloseAllDB();
        File.WriteAllText(content.ChinesePath, new string('x', 5000));
        Assert.Null(VevaNounDefined.GetInstance().GetNounDBData("V1"));
        Assert.Contains(content.Viewer.Log, line => line.Contains(content.ChinesePath));

        database.CloseAllDB();
        File.Delete(content.ChinesePath);
        Assert.Empty(database.ExecuteQuery($"select * from veva_noun"));
        VevaTabVersionDefined.GetInstance().Update("veva_noun_update", "T1");
        // SQLite by default creates a file that it is asked to open, so this guards against a read
        // or an update leaving an empty database behind.
        Assert.False(File.Exists(content.ChinesePath));
    }

    [Fact]
    public void The_repository_finds_writes_and_hands_out_copies()
    {
        var views = new DbRepository<veva_noun>();
        views.CreateDb(content.ChinesePath);
        views.CreateDb(content.EnglishPath);

        var view = views.SelectOne(row => row.id == 1)!;
        view.nounName = "mine";
        Assert.Equal("old", views.SelectOne(row => row.id == 1)!.nounName);

        views.Update(view);
        Assert.Equal("mine", views.SelectOne(row => row.id == 1)!.nounName);
        views.Delete(view);
        Assert.Null(views.SelectOne(row => row.id == 1));
        views.Insert(view);
        // The row read back is another object, so this compares by value. As it is stored again,
        // the second insert below must fail instead of adding a duplicate.
        Assert.Equal(view, views.SelectOne(row => row.id == 1));
        Assert.Throws<InvalidOperationException>(() => views.Insert(view));
    }

    private sealed class Choice
    {
        public bool IsOn { get; set; }
    }

    private sealed class Note
    {
        public string title = "";
        public int size;
        public float ratio;
        public string missing = "made";
    }
}
