using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>A file of records that belong to users, each of whom reaches only his own. Several servers may share it.</summary>
/// <param name="folder">Where it lies.</param>
/// <param name="name">The file in it.</param>
/// <param name="key">The member that holds a record's number.</param>
/// <param name="owner">The member that names its user.</param>
internal sealed class UserRecords(RecordFolder folder, string name, string key, string owner)
{
    private readonly RecordFile file = new(Path.Combine(folder.Path, name), record => IsUsable(record, key, owner), folder.Damaged, folder.MostBytes);
    private readonly Lineage lineage = new(key);

    public string FileName => name;

    /// <summary>Nobody can guess it.</summary>
    public static string NewNumber() => Guid.NewGuid().ToString("N");

    /// <summary>The token itself is stored nowhere.</summary>
    public static string UserOf(HttpRequest request) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes((string?)request.Query["token"] ?? request.Headers["token"].ToString())))[..16];

    public List<JObject> Of(HttpRequest request) => [.. All().Where(record => IsOwn(request, record))];

    public bool IsOwn(HttpRequest request, JObject record) => RecordList.TextOf(record[owner]) == UserOf(request);

    /// <summary>Of all users.</summary>
    public IReadOnlyList<JObject> All() => file.All();

    /// <summary>Whoever's it is.</summary>
    public JObject? Find(string? number) => All().FirstOrDefault(record => NumberOf(record) == number);

    /// <summary>Gives the record its number and its user.</summary>
    public void Add(HttpRequest request, JObject record, string number)
    {
        (record[key], record[owner]) = (number, UserOf(request));
        Lineage.Begin(record);
        file.Rewrite(records =>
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
        file.Rewrite(records =>
        {
            var place = records.FindIndex(record => IsOwn(request, record) && isSame(record));
            var stored = place < 0 ? null : records[place];
            number = stored is not null && NumberOf(stored) is { } known ? known : NewNumber();
            var made = make(number, stored);
            (made[key], made[owner]) = (number, UserOf(request));
            if (stored is null) records.Add(made);
            else Replace(records, place, made);
            return true;
        });
        return number;
    }

    /// <summary>Replaces a record of this user, or removes it when the change gives nothing; false when he has no such record.</summary>
    public bool Change(HttpRequest request, string? number, Func<JObject, JObject?> change) => file.Rewrite(records =>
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
            Replace(records, place, changed);
        }

        return true;
    });

    /// <summary>Removes records of this user in one go; none of them when one isn't his.</summary>
    public bool Remove(HttpRequest request, IReadOnlyCollection<string> numbers) => file.Rewrite(records =>
    {
        var own = records.FindAll(record => IsOwn(request, record) && NumberOf(record) is { } number && numbers.Contains(number));
        if (numbers.Except(own.Select(NumberOf)).Any()) return false;
        records.RemoveAll(own.Contains);
        return true;
    });

    /// <summary>Whether a record that somebody else has made can join these.</summary>
    public bool CanTake(JObject record) => IsUsable(record, key, owner) && NumberOf(record) is { Length: > 0 };

    /// <summary>Takes in what is new in the records of another computer, and what has been made of ours there.</summary>
    public void Join(IReadOnlyList<JObject> others) => file.Rewrite(records =>
    {
        var joining = new Joining(records, lineage, key);
        return others.Count(joining.Take) > 0;
    });

    private void Replace(List<JObject> records, int place, JObject record)
    {
        var before = records[place];
        // Whoever changes a colleague's view still sees whose it was.
        if (before[Received.From] is { } sender) record[Received.From] = sender;
        lineage.Follow(record, before);
        records[place] = record;
    }

    private string? NumberOf(JObject record) => RecordList.TextOf(record[key]);

    /// <summary>Number and user are plain values, or missing.</summary>
    private static bool IsUsable(JObject record, string key, string owner) => record[key] is null or JValue && record[owner] is null or JValue;
}
