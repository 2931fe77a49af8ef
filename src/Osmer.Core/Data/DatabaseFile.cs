using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Osmer.Core.Data;

/// <summary>One database file: a single connection with prepared statements, opened when it is first needed.</summary>
public sealed partial class DatabaseFile(string path)
{
    /// <summary>Statements built from lists differ in length, so the store of prepared ones needs a limit.</summary>
    private const int MostPrepared = 200;

    /// <summary>So many statements are written sooner than a second connection is made ready.</summary>
    private const int FewStatements = 100;

    /// <summary>How long a statement waits for another program that has locked the file, and how long for our own long write.</summary>
    private const int LockSeconds = 2, LongLockSeconds = 60;

    /// <summary>So long the database itself looks again and again whether a lock is gone.</summary>
    private const int ShortLockMilliseconds = 400;

    /// <summary>The tables that are asked at each tap; their records stay in memory until the table is written to.</summary>
    private static readonly string[] HotTables = ["veva_noun", "veva_submodel"];

    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private readonly Dictionary<string, long> lastWrites = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Type, (long Version, object Rows)> keptRows = [];
    private SqliteConnection? connection;
    private long lastWriteAnywhere;
    private Task writingBeside = Task.CompletedTask;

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
            return DbRows.None(text, error.Message, (error as SqliteException)?.SqliteErrorCode ?? SQLITE_ERROR);
        }
        finally
        {
            if (!isRead) NoteWrite(text);
        }
    }

    /// <summary>
    /// Runs the statements in one transaction. One that is wrong in itself is logged and undone alone; any other failure,
    /// such as a full disk, undoes them all. False when nothing was kept.
    /// </summary>
    public bool RunTogether(IEnumerable<SqlStatement> statements)
    {
        if (Run($"begin immediate").Failed) return false;
        if (statements.All(RunOrSkip) && !Run($"commit").Failed) return true;
        if (IsInTransaction) Run($"rollback");
        return false;
    }

    /// <summary>The same for a batch of any size: a long one is written on another thread, while queries go on with the rows from before.</summary>
    /// <param name="statements">The batch; it may be made while it is written.</param>
    /// <param name="count">About how many they are.</param>
    /// <param name="progress">Gets the share that is written, on that thread.</param>
    public Task<bool> RunBesideFrame(IEnumerable<SqlStatement> statements, int count, Action<float> progress)
    {
        if (count <= FewStatements && writingBeside.IsCompleted) return Task.FromResult(RunTogether(statements));
        var writer = new DatabaseFile(path);
        var pageLimit = Run($"pragma max_page_count") is [var row] ? row["max_page_count"] : "0";
        var counted = statements.Select((statement, index) =>
        {
            progress(Math.Min(1f, (float)index / count));
            return statement;
        });
        var work = writingBeside.ContinueWith(_ => writer.WriteAhead(counted, pageLimit), TaskScheduler.Default);
        writingBeside = work;
        return work.OnMainThread(isKept =>
        {
            TakeOverWritesOf(writer);
            // With the log, even reading needs room on the disk.
            if (writingBeside == work) Run($"pragma journal_mode = delete");
            return isKept;
        });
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

    /// <summary>Another connection has written to the file: whoever keeps rows reads them again.</summary>
    public void NoteForeignWrite() => lastWriteAnywhere = ++Writes;

    /// <summary>Lets go of the file; the next statement opens it again.</summary>
    public void Close()
    {
        foreach (var command in prepared.Values) command.Dispose();
        prepared.Clear();
        connection?.Dispose();
        connection = null;
    }

    private bool IsInTransaction => connection?.Handle is { } handle && sqlite3_get_autocommit(handle) == 0;

    /// <summary>False when the batch can't go on.</summary>
    private bool RunOrSkip(SqlStatement statement)
    {
        if (Run($"savepoint change").Failed) return false;
        if (Run(statement) is { Failed: true } failure)
        {
            var isOwnFault = failure.ErrorCode is SQLITE_ERROR or SQLITE_CONSTRAINT or SQLITE_MISMATCH or SQLITE_TOOBIG or SQLITE_RANGE;
            if (!isOwnFault || !IsInTransaction || Run($"rollback to change").Failed) return false;
        }

        return !Run($"release change").Failed;
    }

    /// <summary>Writes through the write-ahead log, which locks no reader out.</summary>
    private bool WriteAhead(IEnumerable<SqlStatement> statements, string pageLimit)
    {
        try
        {
            // The limit belongs to a connection, not to the file; and a pragma takes no bound values.
            Run($"pragma max_page_count = {Sql.Name(pageLimit)}");
            Run($"pragma journal_mode = wal");
            var isKept = RunTogether(statements);
            Run($"pragma wal_checkpoint(truncate)");
            return isKept;
        }
        finally
        {
            Close();
        }
    }

    private void TakeOverWritesOf(DatabaseFile writer)
    {
        Writes++;
        foreach (var table in writer.lastWrites.Keys) lastWrites[table] = Writes;
        if (writer.lastWriteAnywhere > 0) lastWriteAnywhere = Writes;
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
        // What the user stores meanwhile waits for its turn rather than being lost.
        command.CommandTimeout = writingBeside.IsCompleted ? LockSeconds : LongLockSeconds;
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
            DefaultTimeout = LockSeconds,
        }.ToString());
        try
        {
            opened.Open();
            // Above it a statement that meets a lock sleeps for 150 ms, however short the lock.
            sqlite3_busy_timeout(opened.Handle, ShortLockMilliseconds);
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

    [GeneratedRegex(
        @"^\s*(insert(\s+or\s+\w+)?\s+into|replace\s+into|update(\s+or\s+\w+)?|delete\s+from|create\s+table(\s+if\s+not\s+exists)?|drop\s+table(\s+if\s+exists)?)\s+[""\[`]?(?<table>\w+)",
        RegexOptions.IgnoreCase)]
    private static partial Regex WrittenTable();
}
