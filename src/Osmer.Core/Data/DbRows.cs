/*
 * Copies a whole query result into memory, so that the rows outlive the reader. DatabaseFile.Run
 * fills it through Read, or makes an empty one through None when the statement fails. Each DbRow
 * is a light view that comes back here for its values, so the column names and the list of
 * reported missing columns are shared by the result.
 */
using System.Collections;
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Osmer.Core.Data;

/// <summary>The finished rows of a query; nothing stays open behind them.</summary>
public sealed class DbRows : IReadOnlyList<DbRow>
{
    private readonly Dictionary<string, int> columns = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<object?[]> rows = [];
    private readonly string source;
    private HashSet<string>? toldColumns;

    private DbRows(string source, string? failure) => (this.source, Failure) = (source, failure);

    /// <summary>Why the statement couldn't run; the log says it too.</summary>
    public string? Failure { get; }

    /// <summary>
    /// Tells a failed statement from one that found nothing; Count is 0 for both.
    /// </summary>
    public bool Failed => Failure is not null;

    /// <summary>SQLite's number for the failure.</summary>
    internal int ErrorCode { get; private init; }

    public int Count => rows.Count;

    public DbRow this[int index] => new(this, rows[index]);

    public IEnumerator<DbRow> GetEnumerator() => rows.Select(row => new DbRow(this, row)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool HasColumn(string name) => columns.ContainsKey(name);

    internal static DbRows None(string source, string failure, int errorCode) => new(source, failure) { ErrorCode = errorCode };

    internal static DbRows Read(SqliteDataReader reader, string source)
    {
        var result = new DbRows(source, failure: null);
        // In a join with repeated column names the first one wins; the later ones can't be reached
        // by name.
        for (var i = 0; i < reader.FieldCount; i++) result.columns.TryAdd(reader.GetName(i), i);
        while (reader.Read())
        {
            // Each row needs its own array, because the list keeps it.
            var row = new object?[reader.FieldCount];
            reader.GetValues(row!);
            result.rows.Add(row);
        }
        return result;
    }

    /// <summary>A long, a double, a string, bytes or nothing; a missing column is told once and holds nothing.</summary>
    internal object? ValueOf(object?[] row, string column)
    {
        if (columns.TryGetValue(column, out var index)) return row[index] is DBNull ? null : row[index];
        // Add is true only the first time, so a loop over many rows logs a missing column once per
        // result.
        if ((toldColumns ??= []).Add(column))
            EngineLog.Error($"The column {column} is missing in the result of \"{source}\".");
        return null;
    }

    /// <summary>
    /// The long 3 gives "3", the double 3.0 gives "3.0" and 0.5 gives "0.5". Null and bytes give an
    /// empty text.
    /// </summary>
    internal static string TextOf(object? value) => value switch
    {
        string text => text,
        // SQLite writes a real number always with a point.
        double number => Math.Abs(number) < 1e15 && Math.Floor(number) == number
            ? number.ToString("0.0", CultureInfo.InvariantCulture)
            : number.ToString("R", CultureInfo.InvariantCulture),
        long number => number.ToString(CultureInfo.InvariantCulture),
        _ => "",
    };

    /// <summary>
    /// A long within the range of int is taken directly; anything else goes through its text. So
    /// "12" gives 12, while the double 3.0 becomes "3.0", doesn't parse, is logged and counts as 0,
    /// as does a long of 3000000000.
    /// </summary>
    internal int NumberOf(object?[] row, string column)
    {
        var value = ValueOf(row, column);
        if (value is long number and >= int.MinValue and <= int.MaxValue) return (int)number;
        var text = TextOf(value);
        if (StringUtils.isNull(text)) return 0;
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var parsed)) return parsed;
        EngineLog.Error($"\"{text}\" in the column {column} is no whole number and counts as 0, in the result of \"{source}\".");
        return 0;
    }
}
