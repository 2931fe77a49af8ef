using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace Osmer.Core.Data;

/// <summary>One database file: a single connection with prepared statements, opened when it is first needed.</summary>
public sealed partial class DatabaseFile(string path)
{
    /// <summary>Statements built from lists differ in length, so the store of prepared ones needs a limit.</summary>
    private const int MostPrepared = 200;

    /// <summary>The tables that are asked at each tap; their records stay in memory until the table is written to.</summary>
    private static readonly string[] HotTables = ["veva_noun", "veva_submodel"];

    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private readonly Dictionary<string, long> lastWrites = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Type, (long Version, object Rows)> keptRows = [];
    private SqliteConnection? connection;
    private long lastWriteAnywhere;

    public string Path => path;

    /// <summary>Grows with every write to the file.</summary>
    public long Writes { get; private set; }

    /// <summary>Changes with every write to the table; whoever keeps its rows compares.</summary>
    public long VersionOf(string table) => Math.Max(lastWriteAnywhere, lastWrites.GetValueOrDefault(table));

    /// <summary>Runs a statement and returns its rows; a failure is logged and gives none.</summary>
    public DbRows Run(SqlStatement statement)
    {
        var text = statement.Text;
        var isRead = ReadingStatement().IsMatch(text);
        try
        {
            using var reader = Prepare(text, statement.Values).ExecuteReader();
            return DbRows.Read(reader, text);
        }
        catch (Exception error) when (error is SqliteException or InvalidOperationException)
        {
            EngineLog.Error("please check sql ," + text);
            EngineLog.Error($"异常为     {path}: {error.Message}");
            return DbRows.None(text, error.Message);
        }
        finally
        {
            if (!isRead) NoteWrite(text);
        }
    }

    /// <summary>Runs the statements in one transaction; one that fails is logged and undone alone. False when nothing was kept.</summary>
    public bool RunTogether(IEnumerable<SqlStatement> statements)
    {
        if (Run($"begin immediate").Failed) return false;
        foreach (var statement in statements)
        {
            Run($"savepoint change");
            if (Run(statement).Failed) Run($"rollback to change");
            Run($"release change");
        }
        if (!Run($"commit").Failed) return true;
        Run($"rollback");
        return false;
    }

    /// <summary>All records of the table that is named like their type. They may be kept: hand out copies.</summary>
    internal IReadOnlyList<T> RowsOf<T>() where T : class, new()
    {
        var table = RowType<T>.Table;
        var version = VersionOf(table);
        if (keptRows.TryGetValue(typeof(T), out var kept) && kept.Version == version) return (IReadOnlyList<T>)kept.Rows;

        var rows = Run($"select * from {Sql.Name(table)}");
        if (rows.Failed) throw new InvalidOperationException($"{table} in {path}: {rows.Failure}");
        List<T> records = [.. rows.Select(RowType<T>.Properties.ReadLeniently)];
        if (HotTables.Contains(table)) keptRows[typeof(T)] = (version, records);
        return records;
    }

    /// <summary>Lets go of the file; the next statement opens it again.</summary>
    public void Close()
    {
        foreach (var command in prepared.Values) command.Dispose();
        prepared.Clear();
        connection?.Dispose();
        connection = null;
    }

    private SqliteCommand Prepare(string text, IReadOnlyList<string> values)
    {
        connection ??= Open(mayCreate: text.StartsWith("create table", StringComparison.OrdinalIgnoreCase));
        if (!prepared.TryGetValue(text, out var command))
        {
            if (prepared.Count == MostPrepared)
            {
                foreach (var old in prepared.Values) old.Dispose();
                prepared.Clear();
            }
            command = connection.CreateCommand();
            command.CommandText = text;
            for (var i = 1; i <= values.Count; i++) command.Parameters.Add("$" + i, SqliteType.Text);
            prepared[text] = command;
        }
        for (var i = 0; i < values.Count; i++) command.Parameters[i].Value = values[i];
        return command;
    }

    /// <summary>Only a new table may make a file; any other statement would leave an empty one that passes for the content.</summary>
    private SqliteConnection Open(bool mayCreate)
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path,
            Mode = mayCreate ? SqliteOpenMode.ReadWriteCreate : SqliteOpenMode.ReadWrite,
            Pooling = false,
            DefaultTimeout = 2,
        }.ToString());
        try
        {
            opened.Open();
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    private void NoteWrite(string text)
    {
        if (TransactionStatement().IsMatch(text)) return;
        Writes++;
        var table = WrittenTable().Match(text);
        if (table.Success)
            lastWrites[table.Groups["table"].Value] = Writes;
        else
            lastWriteAnywhere = Writes;
    }

    [GeneratedRegex(@"^\s*(select|pragma|explain)\b", RegexOptions.IgnoreCase)]
    private static partial Regex ReadingStatement();

    [GeneratedRegex(@"^\s*(begin|commit|savepoint|release|rollback)\b", RegexOptions.IgnoreCase)]
    private static partial Regex TransactionStatement();

    [GeneratedRegex(@"^\s*(insert(\s+or\s+\w+)?\s+into|replace\s+into|update(\s+or\s+\w+)?|delete\s+from|create\s+table(\s+if\s+not\s+exists)?|drop\s+table(\s+if\s+exists)?)\s+[""\[`]?(?<table>\w+)", RegexOptions.IgnoreCase)]
    private static partial Regex WrittenTable();
}
