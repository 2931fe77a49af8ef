namespace Osmer.Core.Data;

/// <summary>Reads and writes the records of one table, which is named like their type. It always uses the Chinese database file.</summary>
public sealed class DbRepository<T> : IRepository<T> where T : class, new()
{
    private static readonly RowType<T> Type = RowType<T>.Properties;

    private DatabaseFile? file;

    private DatabaseFile File => file ?? throw new InvalidOperationException($"The repository of {RowType<T>.Table} has no database yet: call CreateDb first.");

    /// <summary>The first row that passes, or nothing.</summary>
    [Offered]
    public static T? SelectFromSqlite(Func<T, bool> selector)
    {
        var repository = new DbRepository<T>();
        repository.CreateDb(PublicData.instance!.dbPath);
        return repository.SelectOne(selector);
    }

    /// <summary>A table of what the user has saved; the content doesn't bring it, so it is made when it is missing.</summary>
    public static DbRepository<T> OfUser()
    {
        var repository = new DbRepository<T> { file = DatabaseFiles.Current[PublicData.instance!.dbPath] };
        if (repository.File.Run($"select 1 from sqlite_master where type = 'table' and name = {RowType<T>.Table}").Count == 0) repository.CreateTable();
        return repository;
    }

    /// <summary>Takes the database file, which is made with its first table. A repository that has one keeps it.</summary>
    public void CreateDb(string dbPath)
    {
        osmer_log.osmer_write_log(file is null ? "SQLiteConnection==创建了数据库连接---" : "SQLiteConnection==没有数据库连接---");
        file ??= DatabaseFiles.Current[dbPath];
    }

    /// <summary>Takes another file beside the viewer's own.</summary>
    [Offered]
    public void DataService(string DatabaseName) => file = DatabaseFiles.Current[$"{PublicData.instance!.dbPath}/{DatabaseName}"];

    public void CreateTable() => Run(
        $"create table if not exists {Sql.Name(RowType<T>.Table)} ({Sql.Columns(Type.Members.Select(member => (member.Name, ColumnType(member))))})");

    [Offered]
    public void DropTable() => Run($"drop table if exists {Sql.Name(RowType<T>.Table)}");

    public void Insert(T instance)
    {
        var values = Type.ValuesOf(instance).ToList();
        Run($"insert into {Sql.Name(RowType<T>.Table)} ({Sql.Names(values.Select(pair => pair.Column))}) values {values.Select(pair => pair.Value)}");
    }

    [Offered]
    public void InsertAll(IEnumerable<T> instances)
    {
        foreach (var instance in instances) Insert(instance);
    }

    public void Delete(T instance) => Run($"delete from {Sql.Name(RowType<T>.Table)} where {Sql.All(KeyOf(instance))}");

    public void Update(T instance) => Run(
        $"update {Sql.Name(RowType<T>.Table)} set {Sql.Set(Type.ValuesOf(instance))} where {Sql.All(KeyOf(instance))}");

    /// <summary>All rows; each is the caller's own.</summary>
    public IEnumerable<T> getTableQuerry() => Select(_ => true);

    /// <summary>The rows that pass; each is the caller's own.</summary>
    public IEnumerable<T> Select(Func<T, bool> predicate) => File.RowsOf<T>().Where(predicate).Select(RowType<T>.Copy);

    public T? SelectOne(Func<T, bool> predicate) => Select(predicate).FirstOrDefault();

    /// <summary>Lets go of the database; the connection stays open for others.</summary>
    [Offered]
    public void Close() => file = null;

    private static string ColumnType(RowMember member) =>
        (member.Type == typeof(int) ? "integer" : "text") + (member.IsKey ? " primary key" : "");

    private static IEnumerable<(string Column, string? Value)> KeyOf(T instance) => [(Type.Key.Name, Type.Key.TextOf(instance))];

    private void Run(SqlStatement statement)
    {
        if (File.Run(statement).Failure is { } failure)
            throw new InvalidOperationException($"{RowType<T>.Table} in {File.Path}: {failure}");
    }
}
