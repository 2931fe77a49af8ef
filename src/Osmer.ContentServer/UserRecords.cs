using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>A file of records that belong to users, each of whom reaches only his own. Several servers may share it.</summary>
/// <param name="folder">The server's folder.</param>
/// <param name="name">The file in it.</param>
/// <param name="key">The member that holds a record's number.</param>
/// <param name="owner">The member that names its user.</param>
/// <param name="damaged">Hears where a file lies of which some records can't be used; the others stay.</param>
internal sealed class UserRecords(string folder, string name, string key, string owner, Action<string> damaged)
{
    private const int MostTries = 50;

    private readonly string path = Path.Combine(folder, name);
    private readonly Lock turn = new();

    public string FileName => name;

    /// <summary>Nobody can guess it.</summary>
    public static string NewNumber() => Guid.NewGuid().ToString("N");

    /// <summary>The token itself is stored nowhere.</summary>
    public static string UserOf(HttpRequest request) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes((string?)request.Query["token"] ?? request.Headers["token"].ToString())))[..16];

    public List<JObject> Of(HttpRequest request) => [.. All().Where(record => IsOwn(request, record))];

    public bool IsOwn(HttpRequest request, JObject record) => RecordList.TextOf(record[owner]) == UserOf(request);

    /// <summary>Of all users.</summary>
    public IReadOnlyList<JObject> All()
    {
        var (records, isAll) = Read();
        try
        {
            if (!isAll) Rewrite(_ => false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // On a full disk it stays as it is.
        }

        return records;
    }

    /// <summary>Whoever's it is.</summary>
    public JObject? Find(string? number) => All().FirstOrDefault(record => NumberOf(record) == number);

    /// <summary>Gives the record its number and its user.</summary>
    public void Add(HttpRequest request, JObject record, string number)
    {
        (record[key], record[owner]) = (number, UserOf(request));
        Rewrite(records =>
        {
            records.Add(record);
            return true;
        });
    }

    /// <summary>Adds a record with a new number, or gives what the user has stored before its place and number. Answers the number.</summary>
    /// <param name="isSame">Tells the record that this one repeats.</param>
    /// <param name="make">Makes the record from its number and the one that it replaces.</param>
    public string AddOnce(HttpRequest request, Func<JObject, bool> isSame, Func<string, JObject?, JObject> make)
    {
        var number = "";
        Rewrite(records =>
        {
            var place = records.FindIndex(record => IsOwn(request, record) && isSame(record));
            var stored = place < 0 ? null : records[place];
            number = stored is not null && NumberOf(stored) is { } known ? known : NewNumber();
            var made = make(number, stored);
            (made[key], made[owner]) = (number, UserOf(request));
            if (place < 0) records.Add(made);
            else records[place] = made;
            return true;
        });
        return number;
    }

    /// <summary>Replaces a record of this user, or removes it when the change gives nothing; false when he has no such record.</summary>
    public bool Change(HttpRequest request, string? number, Func<JObject, JObject?> change) => Rewrite(records =>
    {
        var place = records.FindIndex(record => NumberOf(record) == number && IsOwn(request, record));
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

        return true;
    });

    /// <summary>Whether a record that somebody else has made can join these.</summary>
    public bool CanTake(JObject record) => IsUsable(record) && NumberOf(record) is { Length: > 0 };

    /// <summary>Adds the records whose numbers aren't here already.</summary>
    public void Join(IEnumerable<JObject> others) => Rewrite(records =>
    {
        var known = records.ConvertAll(NumberOf).ToHashSet();
        var before = records.Count;
        records.AddRange(others.Where(record => known.Add(NumberOf(record))));
        return records.Count > before;
    });

    private string? NumberOf(JObject record) => RecordList.TextOf(record[key]);

    /// <summary>Number and user are plain values, or missing.</summary>
    private bool IsUsable(JObject record) => record[key] is null or JValue && record[owner] is null or JValue;

    private (List<JObject> Records, bool IsAll) Read()
    {
        string text;
        lock (turn)
        {
            if (!File.Exists(path)) return ([], true);
            // Another server may put a new file in its place meanwhile.
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            text = reader.ReadToEnd();
        }

        var (records, isAll) = new RecordList(text).Read();
        return records.RemoveAll(record => !IsUsable(record)) > 0 ? (records, false) : (records, isAll);
    }

    /// <summary>Changes what is stored at this moment, while no other server does. A damaged file is kept beside the mended one.</summary>
    /// <param name="change">Tells whether there is anything to write.</param>
    private bool Rewrite(Func<List<JObject>, bool> change)
    {
        lock (turn)
        {
            using var others = FileTurn.Take(path);
            var (records, isAll) = Read();
            var isChanged = change(records);
            var aside = isAll ? null : Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{number}").First(place => !File.Exists(place));
            if (isChanged || aside is not null) Write(records, aside);
            if (aside is not null) damaged(aside);
            return isChanged;
        }
    }

    private void Write(List<JObject> records, string? aside)
    {
        var beside = path + ".new";
        try
        {
            using (var file = File.Create(beside))
            {
                file.Write(Encoding.UTF8.GetBytes(new JArray(records).ToString()));
                // Else a power cut could leave an empty file in the place of all users' records.
                file.Flush(flushToDisk: true);
            }

            Replace(beside, aside);
        }
        catch
        {
            // Nobody else may get the last room of a full disk.
            File.Delete(beside);
            throw;
        }
    }

    private void Replace(string beside, string? aside)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                if (aside is null) File.Move(beside, path, overwrite: true);
                else File.Replace(beside, path, aside);
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && tries < MostTries && error is IOException or UnauthorizedAccessException)
            {
                // Another server is reading it at this moment, and Windows replaces no open file.
#pragma warning disable RS0030 // A server has no frames.
                Thread.Sleep(tries);
#pragma warning restore RS0030
            }
        }
    }
}
