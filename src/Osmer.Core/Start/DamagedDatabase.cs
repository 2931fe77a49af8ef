using Microsoft.Data.Sqlite;
using static Osmer.Core.PlainSql;

namespace Osmer.Core;

/// <summary>Saves from a damaged database what can still be read of some tables.</summary>
internal static class DamagedDatabase
{
    /// <summary>So many row numbers are tried within damaged pages before the rest is given up.</summary>
    private const int MostAttempts = 5000;

    /// <summary>Puts the tables into the sound file, in place of those that it has.</summary>
    public static void Rescue(string damagedFile, IEnumerable<string> tables, string soundFile)
    {
        using var damaged = Open(damagedFile);
        using var sound = Open(soundFile);
        foreach (var table in tables)
        {
            if (DefinitionOf(damaged, table) is not { } definition) continue;
            var rows = ReadAroundHoles(damaged, table);
            using var transaction = sound.BeginTransaction();
            Run(sound, $"DROP TABLE IF EXISTS {Quoted(table)}");
            Run(sound, definition);
            foreach (var row in rows)
                Run(sound, $"INSERT OR IGNORE INTO {Quoted(table)} VALUES ({string.Join(", ", row.Select((_, index) => "$" + (index + 1)))})", row);
            transaction.Commit();
            EngineLog.Warn($"{rows.Count} rows of {table} were saved from '{damagedFile}'.");
        }
    }

    private static string? DefinitionOf(SqliteConnection damaged, string table)
    {
        try
        {
            // So that a file is read although its end is missing.
            Run(damaged, "PRAGMA writable_schema = on");
            using var command = Command(damaged, "SELECT sql FROM sqlite_master WHERE type = 'table' AND name = $1", [table]);
            return command.ExecuteScalar() as string;
        }
        catch (SqliteException)
        {
            return null;
        }
    }

    /// <summary>Reads in the order of the row numbers, and after each failure goes on one number later.</summary>
    private static List<object[]> ReadAroundHoles(SqliteConnection damaged, string table)
    {
        var rows = new List<object[]>();
        var next = 0L;
        for (var attempt = 0; attempt < MostAttempts; attempt++, next++)
        {
            try
            {
                using var command = Command(damaged, $"SELECT rowid, * FROM {Quoted(table)} WHERE rowid >= $1 ORDER BY rowid", [next]);
                using var reader = command.ExecuteReader();
                while (reader.Read())
                {
                    var row = new object[reader.FieldCount];
                    reader.GetValues(row);
                    rows.Add(row[1..]);
                    next = Math.Max(next, reader.GetInt64(0) + 1);
                }

                break;
            }
            catch (SqliteException)
            {
                // This row is lost; the next one may lie on a sound page.
            }
        }

        return rows;
    }
}
