using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>A file of records that belong to users, each of whom reaches only his own.</summary>
/// <param name="folder">The server's folder.</param>
/// <param name="name">The file in it.</param>
/// <param name="key">The member that holds a record's number.</param>
/// <param name="owner">The member that names its user.</param>
internal sealed class UserRecords(string folder, string name, string key, string owner)
{
    private readonly DataFile file = new(folder, name);
    private readonly string path = Path.Combine(folder, name);
    private readonly Lock turn = new();

    /// <summary>Nobody can guess it.</summary>
    public static string NewNumber() => Guid.NewGuid().ToString("N");

    /// <summary>The token itself is stored nowhere.</summary>
    public static string UserOf(HttpRequest request) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes((string?)request.Query["token"] ?? request.Headers["token"].ToString())))[..16];

    public List<JObject> Of(HttpRequest request) => [.. All().Where(record => IsOwn(request, record))];

    public bool IsOwn(HttpRequest request, JObject record) => (string?)record[owner] == UserOf(request);

    /// <summary>Of all users.</summary>
    public IReadOnlyList<JObject> All()
    {
        lock (turn) return Read();
    }

    /// <summary>Whoever's it is.</summary>
    public JObject? Find(string? number) => All().FirstOrDefault(record => (string?)record[key] == number);

    /// <summary>Gives the record its number and its user.</summary>
    public void Add(HttpRequest request, JObject record, string number)
    {
        (record[key], record[owner]) = (number, UserOf(request));
        lock (turn) Write([.. Read(), record]);
    }

    /// <summary>Adds a record with a new number, or gives what the user has stored before its place and number. Answers the number.</summary>
    /// <param name="isSame">Tells the record that this one repeats.</param>
    /// <param name="make">Makes the record from its number and the one that it replaces.</param>
    public string AddOnce(HttpRequest request, Func<JObject, bool> isSame, Func<string, JObject?, JObject> make)
    {
        lock (turn)
        {
            var records = Read();
            var place = records.FindIndex(record => IsOwn(request, record) && isSame(record));
            var stored = place < 0 ? null : records[place];
            var number = (string?)stored?[key] ?? NewNumber();
            var made = make(number, stored);
            (made[key], made[owner]) = (number, UserOf(request));
            if (place < 0) records.Add(made);
            else records[place] = made;
            Write(records);
            return number;
        }
    }

    /// <summary>Replaces a record of this user, or removes it when the change gives nothing; false when he has no such record.</summary>
    public bool Change(HttpRequest request, string? number, Func<JObject, JObject?> change)
    {
        lock (turn)
        {
            var records = Read();
            var place = records.FindIndex(record => (string?)record[key] == number && IsOwn(request, record));
            if (place < 0) return false;
            if (change(records[place]) is not { } changed)
            {
                records.RemoveAt(place);
            }
            else
            {
                changed[owner] = UserOf(request);
                records[place] = changed;
            }
            Write(records);
            return true;
        }
    }

    /// <summary>Adds the records in another folder's file of this name, except those that are here already.</summary>
    public void TakeIn(string otherFolder)
    {
        lock (turn)
        {
            var records = Read();
            var known = records.ConvertAll(record => (string?)record[key]).ToHashSet();
            var others = new DataFile(otherFolder, name).Items().Where(record => known.Add((string?)record[key])).ToList();
            if (others.Count > 0) Write([.. records, .. others]);
        }
    }

    /// <summary>From a damaged file, of one byte perhaps, comes every record that can still be read; the file itself is kept beside the mended one.</summary>
    private List<JObject> Read()
    {
        try
        {
            return [.. file.Items()];
        }
        catch (InvalidDataException)
        {
            File.Copy(path, path + ".damaged", overwrite: true);
            List<JObject> records = [.. Pieces(File.ReadAllText(path)).Select(ReadPiece).OfType<JObject>()];
            Write(records);
            return records;
        }
    }

    /// <summary>Each record begins with a line of its own, as <see cref="Write"/> lays it.</summary>
    private static IEnumerable<string> Pieces(string text) => text.ReplaceLineEndings("\n").Split("\n  {\n").Skip(1).Select(record => "{\n" + record);

    /// <summary>Nothing for one that couldn't be read in its place, a level deeper.</summary>
    private static JObject? ReadPiece(string text)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            reader.MaxDepth--;
            return JObject.Load(reader);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void Write(List<JObject> records)
    {
        using (var beside = File.Create(path + ".new"))
        {
            beside.Write(Encoding.UTF8.GetBytes(new JArray(records).ToString()));
            // Else a power cut could leave an empty file in the place of all users' records.
            beside.Flush(flushToDisk: true);
        }

        File.Move(path + ".new", path, overwrite: true);
    }
}
