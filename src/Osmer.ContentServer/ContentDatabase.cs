using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Reads the tables of the shipped content in one language.</summary>
internal sealed class ContentDatabase(string folder, string language)
{
    private readonly FileInfo file = new(Path.Combine(folder, "db", language == "en" ? "content_en.db" : "content.db"));

    public bool Exists => file.Exists;

    public DateTime Written => file.LastWriteTimeUtc;

    /// <summary>The same content in the other language.</summary>
    public ContentDatabase Twin => new(folder, language == "en" ? "ch" : "en");

    /// <summary>Each row with all its values as texts. Content of an earlier version may lack a table.</summary>
    public List<JObject> Read(string table)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file.FullName, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = $"select count(*) from sqlite_master where name = '{table}'";
        if (command.ExecuteScalar() is 0L) return [];
        command.CommandText = $"select * from {table}";
        using var reader = command.ExecuteReader();
        var rows = new List<JObject>();
        while (reader.Read())
            rows.Add(new JObject(Enumerable.Range(0, reader.FieldCount).Select(i => new JProperty(reader.GetName(i), $"{reader.GetValue(i)}"))));
        return rows;
    }
}
