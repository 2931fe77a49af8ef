using System.Linq.Expressions;

namespace Osmer.Core.Data;

/// <summary>The entry to the content database in the language of the viewer. Queries return finished rows; nothing has to be closed after them.</summary>
public sealed class DBUtils
{
    private string path = "";

    public DBUtils() => MultiLanguageSystem.Instance.AddUpdateListener(GetDbPathByLanguage);

    /// <summary>The file of the current language, with its count of writes for those who keep rows.</summary>
    public DatabaseFile File
    {
        get
        {
            if (string.IsNullOrWhiteSpace(path)) GetDbPathByLanguage();
            return DatabaseFiles.Current[path];
        }
    }

    /// <summary>Those of all languages, for rows that must stay known when the language changes.</summary>
    public IEnumerable<DatabaseFile> AllFiles
    {
        get
        {
            var chinese = PublicData.instance?.dbPath ?? "";
            return new[] { chinese, ContentDatabases.EnglishTwin(chinese) }.Distinct().Where(System.IO.File.Exists).Select(file => DatabaseFiles.Current[file]);
        }
    }

    public static DBUtils _DBInstance() => ViewerContext.Current.Shared<DBUtils>();

    /// <summary>Chooses the file for the current language; the English one is named like the Chinese one, with "_en".</summary>
    public void GetDbPathByLanguage()
    {
        path = PublicData.instance?.dbPath ?? "";
        if (MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN) path = ContentDatabases.EnglishTwin(path);
        osmer_log.osmer_write_log($"数据库路径--{path}");
    }

    /// <summary>Runs a statement with its values, for example $"select * from acu_submodel where qiu = {name}"; an error is logged and gives no rows.</summary>
    public DbRows ExecuteQuery(SqlStatement statement) => File.Run(statement);

    /// <summary>Lets go of all database files, at the end of the program; the next query would open them again.</summary>
    public void CloseAllDB()
    {
        DatabaseFiles.Current.Close();
        osmer_log.osmer_write_log("close db connection");
    }

    /// <summary>Creates the table of a row record when it doesn't exist.</summary>
    [Offered]
    public void CreateTable<T>() where T : class, new()
    {
        if (HasTable(RowType<T>.Table)) return;
        var members = RowType<T>.Either.Members;
        CreateTable(RowType<T>.Table, [.. members.Select(member => member.Name)], [.. members.Select(member => ColumnType(member.Type))]);
    }

    public void CreateTable(string tableName, IReadOnlyList<string> colNames, IReadOnlyList<string> colTypes)
    {
        ExecuteQuery($"create table {Sql.Name(tableName)} ({Sql.Columns(colNames.Zip(colTypes))})");
        osmer_log.osmer_write_log("添加成功");
    }

    public bool HasTable(string tableName) =>
        ExecuteQuery($"select name from sqlite_master where type = 'table' and name = {tableName}").Count > 0;

    [Offered]
    public void Insert<T>(T row) where T : class, new() =>
        InsertValues(RowType<T>.Table, [.. RowType<T>.Either.ValuesOf(row).Select(pair => pair.Value)]);

    /// <summary>Inserts one row; the values are in the order of the table's columns.</summary>
    public void InsertValues(string tableName, IReadOnlyList<string?> values)
    {
        if (!ExecuteQuery($"insert into {Sql.Name(tableName)} values {values}").Failed)
            osmer_log.osmer_write_log("插入成功");
    }

    [Offered]
    public void DeleteValues(string tableName) => ExecuteQuery($"delete from {Sql.Name(tableName)}");

    /// <summary>Deletes the rows that equal all conditions: column, value, column, value and so on.</summary>
    [Offered]
    public void DeleteValues(string tableName, IReadOnlyList<string> conditions) =>
        ExecuteQuery($"delete from {Sql.Name(tableName)} where {Sql.All(Pairs(conditions))}");

    /// <summary>Sets columns in the rows that equal all conditions; both lists hold column, value, column, value and so on.</summary>
    [Offered]
    public void UpdataData(string tableName, IReadOnlyList<string> values, IReadOnlyList<string> conditions)
    {
        if (!ExecuteQuery($"update {Sql.Name(tableName)} set {Sql.Set(Pairs(values))} where {Sql.All(Pairs(conditions))}").Failed)
            osmer_log.osmer_write_log("更新成功");
    }

    public void UpdateCameraParams(string tableName, string changeKey, string changeValue, string whereKeyName, string whereKeyValue) =>
        ExecuteQuery($"update {Sql.Name(tableName)} set {Sql.Name(changeKey)} = {changeValue} where {Sql.Name(whereKeyName)} = {whereKeyValue}");

    /// <summary>The rows as records; a member without a column is told once and stays as the record was made.</summary>
    public List<T> GetDataByField<T>(SqlStatement sql) where T : class, new()
    {
        var rows = ExecuteQuery(sql.WithoutBackslashes());
        if (rows.Failed) return [];
        var type = RowType<T>.Either;
        foreach (var member in type.Members.Where(member => !rows.HasColumn(member.Name)).Reverse())
            EngineLog.Error("result not found Fields: " + member.Name);
        var present = type.Members.Where(member => rows.HasColumn(member.Name)).ToList();
        return [.. rows.Select(row => RowType<T>.ReadPlain(row, present))];
    }

    /// <summary>The rows as records; a member without a column, or with a value that it can't hold, fails the whole read.</summary>
    public List<T> GetDataByProperty<T>(SqlStatement sql) where T : class, new() =>
        [.. ExecuteQuery(sql).Select(RowType<T>.Properties.Read)];

    public List<T> SelectTableDataByField<T>(string tableName) where T : class, new() =>
        GetDataByField<T>($"SELECT * FROM {Sql.Name(tableName)}");

    public List<T> SelectTableDataByProperty<T>(string tableName) where T : class, new() =>
        GetDataByProperty<T>($"SELECT * FROM {Sql.Name(tableName)}");

    /// <summary>The name of a record's member, to name its column.</summary>
    [Offered]
    public static string Property<T>(Expression<Func<T, object?>> member) => member.Body switch
    {
        MemberExpression access => access.Member.Name,
        // A number is boxed on its way into an object.
        UnaryExpression { NodeType: ExpressionType.Convert, Operand: MemberExpression access } => access.Member.Name,
        _ => throw new ArgumentException("'expression' should be a member expression"),
    };

    private static string ColumnType(Type type) =>
        type == typeof(int) ? "Int" : type == typeof(float) ? "FLOAT" : type == typeof(bool) ? "Bool" : "Text";

    private static IEnumerable<(string Column, string? Value)> Pairs(IReadOnlyList<string> flat) =>
        flat.Chunk(2).Where(pair => pair.Length == 2).Select(pair => (pair[0], (string?)pair[1]));
}
