namespace Osmer.Authoring;

/// <summary>Changes the content databases of this machine for authors, and logs every change. It reads the Chinese one and writes both.</summary>
public static partial class UpdateDataTools
{
    private static readonly OrderedDictionary<string, ModelOperatorValue> States = new()
    {
        ["默认高亮"] = ModelOperatorValue.HighLight,
        ["默认显示"] = ModelOperatorValue.Display,
        ["默认隐藏"] = ModelOperatorValue.Hide,
        ["默认透明"] = ModelOperatorValue.Transparet,
        ["默认透明且不可点击"] = ModelOperatorValue.CannotClickTransparent,
        ["默认显示且不可点击"] = ModelOperatorValue.CannotClickDisplay,
        ["默认隐藏且不可点击"] = ModelOperatorValue.CannotClickHide,
    };

    /// <summary>The names of the states in which a view can begin with a part.</summary>
    public static IReadOnlyList<string> ModelStateList => States.Keys;

    /// <summary>Views of these types are never offered and never rewritten.</summary>
    public static IReadOnlySet<string> FilterSceneTypeList { get; } = new HashSet<string>
    {
        "ALL_START_STOP", "ALL_BONE_STRUCTRURE", "ALL_BONE_SIGN", "MUSCLE_ANIMATION", "PSJ", "ACU_HIDE_MODEL", "GUANJIE_ANIMATION", "CLD", "JGCS", "JGCS_ANIMATION",
        "ALL_BONE_Form", "CirculatorySystem", "DZFX", "DuanCeng", "YOGA_ANIMATION", "SPORT_ANIMATION", "KF_ANIMATION", "GUPEN_ANIMATION", "NULL",
    };

    private static TwinDatabases Databases => TwinDatabases.Current;

    /// <summary>Keeps all changes of the work with their log, or none when it throws.</summary>
    public static void Together(Action work) => Databases.Together(work);

    /// <summary>Runs a statement on the Chinese database; whatever doesn't begin as a query is logged.</summary>
    /// <exception cref="InvalidDataException">The statement has failed.</exception>
    public static DbRows ExecuteQuery(SqlStatement sql)
    {
        if (sql.Text.StartsWith("select ", StringComparison.Ordinal) || sql.Text.StartsWith("SELECT ", StringComparison.Ordinal))
        {
            EngineLog.Write("----查询---" + sql.Text);
            return Databases.Run(sql);
        }

        DbRows? rows = null;
        Together(() =>
        {
            ChangeLog.Write(sql, []);
            rows = Databases.Run(sql);
        });
        return rows!;
    }

    /// <summary>Makes a change in both languages, with one row in the log.</summary>
    /// <param name="sql">The statement for the database of this name.</param>
    /// <param name="logcat">Further cells of that row.</param>
    public static void NounUpdateExecuteQuery(Func<SqlNames, SqlStatement> sql, params (string Column, string Value)[] logcat) => Together(() =>
    {
        var chinese = sql(TwinDatabases.Chinese);
        ChangeLog.Write(chinese, logcat);
        Databases.Run(chinese);
        Databases.Run(sql(TwinDatabases.English));
    });

    /// <summary>The number of a state as a text; an empty one for what is no state.</summary>
    public static string ReturnModelStateByChModelState(string? state) =>
        States.TryGetValue(state ?? "", out var value) ? FormattableString.Invariant($"{(int)value}") : "";

    /// <summary>Makes a list that was typed with a Chinese keyboard, or over several lines, fit for the database.</summary>
    public static string FormatStr(string sourceStr) => sourceStr.Replace('，', ',').Replace(" ", "").Replace("\n", "");

    [Offered]
    public static string GetMacAddress() => ChangeLog.MacAddress;

    public static veva_noun_relation? GetNounRelation(string noun) =>
        ExecuteQuery($"select nounNo, relationNo from veva_noun_relation where nounNo = {noun}") is [.., var row]
            ? new() { nounNo = row["nounNo"], relationNo = row["relationNo"] }
            : null;

    [Offered]
    public static veva_noun? GetNounDbData(string noun) => RowsOf<veva_noun>().Select(view => view.nounNo == noun).LastOrDefault();

    internal static DbRepository<T> RowsOf<T>() where T : class, new()
    {
        var repository = new DbRepository<T>();
        repository.CreateDb(PublicData.instance!.dbPath);
        return repository;
    }

    /// <summary>A name that comes from a caller counts only when there is such a table.</summary>
    internal static SqlNames Table(string name) => Databases.Run($"select name from sqlite_master where type = 'table' and name = {name}").Count > 0
        ? Sql.Name(name)
        : throw new ArgumentException($"The content has no table '{name}'.", nameof(name));
}
