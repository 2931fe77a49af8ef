using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>Keeps the bookmarks of the panel in the local table, in step with the server.</summary>
public sealed class PanelBookmarks
{
    private const int IconWidth = 180;
    private const int IconHeight = 240;
    private const int Numbers = 100;
    private const int NotSavedText = 2701;
    private const int NotDeletedText = 2702;
    private const int NotRenamedText = 2703;
    private const string WholeKey = "hasAllBookmarks", NobodysKey = "hasNobodysBookmarks";

    /// <summary>What the server has of those whose new names are on their way to it: one may get yet another name before the answer comes.</summary>
    private readonly Dictionary<string, veva_bookmark> atServer = [];

    private Routine? fetching;

    /// <summary>Another one after each clearing: what was asked of the server before belongs to somebody else.</summary>
    private object user = new();

    /// <summary>Rows have come, gone or changed; with the one that the user would look for.</summary>
    public event Action<veva_bookmark?>? Changed;

    /// <summary>The server's list is on its way.</summary>
    public bool IsFetching => fetching is { IsDone: false };

    /// <summary>Somebody changes names in the list.</summary>
    public Func<bool> IsEdited { get; set; } = () => false;

    /// <summary>The table has all that the server keeps for the user. That outlives the program as the table does.</summary>
    public bool IsWhole { get => Settings.GetInt(WholeKey) == 1; private set => Settings.SetInt(WholeKey, value ? 1 : 0); }

    /// <summary>The table has bookmarks of whoever wasn't logged in. That outlives the program, too.</summary>
    private static bool HasNobodys { get => Settings.GetInt(NobodysKey) == 1; set => Settings.SetInt(NobodysKey, value ? 1 : 0); }

    /// <summary>Those that the user has made, of all views.</summary>
    public List<veva_bookmark> Own => [.. Table.Select(row => row.type == "1")];

    private static DbRepository<veva_bookmark> Table => DbRepository<veva_bookmark>.OfUser();

    private static ISettingsStore Settings => ViewerContext.Current.Settings;

    private static string NobodysToken => ViewerContext.Current.Servers.DefaultUserToken;

    /// <summary>The letter under which a name is listed.</summary>
    public static string GroupKey(string name) => Osmer_DirFiles.GetFirstPY(name).ToUpperInvariant() is [>= 'A' and <= 'Z'] letter ? letter : "#";

    public static veva_bookmark DoChange(veva_bookmark a, string new_name) => a with { name = new_name, first = GroupKey(new_name) };

    public List<veva_bookmark> Of(string? nounNo) => [.. Table.Select(row => row.appid == nounNo)];

    /// <summary>Clears this device. What is still on its way doesn't come any more.</summary>
    public void Forget()
    {
        fetching?.Stop();
        (user, IsWhole, HasNobodys) = (new object(), false, false);
        atServer.Clear();
        foreach (var row in Table.Select(_ => true).ToList()) Table.Delete(row);
        Changed?.Invoke(null);
    }

    /// <summary>Makes a bookmark of what is in front; it is kept only in the form in which the server has stored it.</summary>
    public IEnumerator<Step?> AddOneBookmarkToDb()
    {
        var shot = ShotManager.instance.SaveShot();
        var time = NewTime();
        var icon = Convert.ToBase64String(BodyPicture.Draw(IconWidth, IconHeight).ToPng());
        return AddBookmarkToWeb(new veva_bookmark { add_time = time, name = time, icon = icon, appid = shot.noneName ?? "", mark = Json.Write(shot), type = "1" });
    }

    public IEnumerator<Step?> AddBookmarkToWeb(veva_bookmark mark)
    {
        // The picture would make the record hundreds of times as long.
        Osmer_DirFiles.osmer_write_log(PublicData.instance!.filePath + "osmer_log.txt", Json.Write(mark with { icon = "" }), "***");
        var (reply, owner) = (BookmarkServer.Save(mark), user);
        yield return Step.Of(reply);
        if (owner != user) yield break;
        if (BookmarkServer.ReadBookmark(BookmarkServer.Read(reply.Result)?["bookmark"]) is { } stored && Keep(stored))
        {
            Changed?.Invoke(stored);
            yield break;
        }
        if (ServerReply.NoRoomText(reply.Result.Text) is { } noRoom)
        {
            Tell.Trouble(noRoom);
            yield break;
        }

        EngineLog.Error($"保存书签失败，网络原因 {HttpHelper.HideToken(reply.Result.Error)}");
        Tell.Trouble(NotSavedText);
    }

    /// <summary>Fetches the list of a user, in place of the one that is still coming.</summary>
    public void Fetch(string token, bool onlyNews = false)
    {
        fetching?.Stop();
        // Nobody's stay on the server for nobody: somebody else could neither rename nor delete them there.
        if (HasNobodys && token != NobodysToken) Forget();
        fetching = Tick.StartTasklingInvoke(GetBookmarkFromWeb(token, onlyNews));
    }

    /// <summary>Fetches what has come to the server since the last start.</summary>
    public void FetchNews()
    {
        var token = PublicData.instance!.UserToken;
        // The table may be that of somebody whom the host named in an earlier run and hasn't named yet in this one.
        if (HttpHelper.getToken() is { Length: > 0 } last && last != token) return;
        Fetch(token, onlyNews: true);
    }

    /// <summary>Writes the server's list into the table, one bookmark after another.</summary>
    /// <param name="onlyNews">Leaves out those that the table has under the same name.</param>
    public IEnumerator<Step?> GetBookmarkFromWeb(string token, bool onlyNews = false)
    {
        IsWhole = false;
        var reply = BookmarkServer.List(token);
        yield return Step.Of(reply);
        if ((BookmarkServer.Read(reply.Result)?["result"] as JObject)?["list"] is not JArray list) yield break;
        List<veva_bookmark> books = [.. list.Select(BookmarkServer.ReadBookmark).OfType<veva_bookmark>()];
        var wanted = onlyNews ? NewAmong(books) : books;
        // Within this routine, so that they end with it.
        foreach (var book in wanted)
        {
            using var steps = GetIconAndMark(book);
            while (steps.MoveNext()) yield return steps.Current;
        }

        IsWhole = NewAmong(books).Count == 0;
        if (wanted.Count == 0) yield break;
        // With each change the list begins anew, and what has been typed in it would be lost.
        yield return Step.Until(() => !IsEdited());
        Changed?.Invoke(null);
    }

    /// <summary>It comes back when the server doesn't answer; one that the server refuses to delete may be gone there already.</summary>
    public IEnumerator<Step?> DeleteDbMark(veva_bookmark book)
    {
        var rows = Table.Select(row => row.id == book.id).ToList();
        if (rows.Count == 0)
        {
            osmer_log.error_log("delete failed");
            yield break;
        }
        rows.ForEach(Table.Delete);
        Changed?.Invoke(null);
        var (reply, owner) = (BookmarkServer.Delete(book.id), user);
        yield return Step.Of(reply);
        if (owner != user) yield break;
        if (BookmarkServer.Read(reply.Result) is { } answer)
        {
            osmer_log.osmer_write_log($"delete web mark {(MarkText.Of(answer["code"]) == "0" ? "down" : "error")}  {book.name}");
            yield break;
        }
        Undo(rows[0], NotDeletedText);
    }

    public IEnumerator<Step?> UpdateLocalBookmark(veva_bookmark oldData, string new_name)
    {
        if (Find(oldData.id) is not { } before)
        {
            osmer_log.error_log("rename failed");
            yield break;
        }
        var renamed = DoChange(before, new_name);
        atServer.TryAdd(before.id, before);
        Keep(renamed);
        Changed?.Invoke(renamed);
        var (reply, owner) = (BookmarkServer.Update(renamed), user);
        yield return Step.Of(reply);
        if (owner != user) yield break;

        var isDone = BookmarkServer.Read(reply.Result) is { } answer && MarkText.Of(answer["code"]) is "0" or "";
        if (isDone && atServer.ContainsKey(before.id)) atServer[before.id] = renamed;
        // It may have been deleted or named again meanwhile.
        if (Find(before.id)?.name != new_name) yield break;
        atServer.Remove(before.id, out var known);
        if (!isDone) Undo(known ?? before, NotRenamedText);
    }

    /// <summary>Those that the table lacks, or has under another name.</summary>
    private static List<veva_bookmark> NewAmong(List<veva_bookmark> books)
    {
        var known = Table.Select(_ => true).Select(row => (row.id, row.name)).ToHashSet();
        return books.FindAll(book => !known.Contains((book.id, book.name)));
    }

    private static veva_bookmark? Find(string id) => Table.SelectOne(row => row.id == id);

    private static string NewTime() =>
        FreeTime(ViewerContext.Current.World.Clock.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) + Random.Shared.Next(Numbers));

    /// <summary>The time is the table's key, so no two may have the same. Two that grew out of one on different computers do.</summary>
    private static string FreeTime(string time)
    {
        var free = time;
        for (var number = 1; Table.SelectOne(row => row.add_time == free) is not null; number++) free = time + number;
        return free;
    }

    /// <summary>What can't be fetched stays as it is stored; without its snapshot a bookmark is of no use.</summary>
    private static IEnumerator<Step?> GetIconAndMark(veva_bookmark book)
    {
        var (icon, mark) = (BookmarkServer.Fetch(book.icon), BookmarkServer.Fetch(book.mark));
        yield return Step.Of(Task.WhenAll(icon, mark));
        var known = Find(book.id);
        var isPicture = icon.Result.IsSuccess && System.Buffers.Text.Base64.IsValid(icon.Result.Text);
        var snapshot = mark.Result.IsSuccess && MarkText.Read(mark.Result.Text) is JObject ? mark.Result.Text : known?.mark;
        if (snapshot is not null) Keep(book with { icon = isPicture ? icon.Result.Text : known?.icon ?? "", mark = snapshot });
    }

    /// <summary>Writes a row in place of the one with its number.</summary>
    private static bool Keep(veva_bookmark book)
    {
        try
        {
            if (Find(book.id) is { } known) Table.Update(book with { add_time = known.add_time });
            else Table.Insert(book with { add_time = FreeTime(book.add_time) });
            HasNobodys |= PublicData.instance?.UserToken == NobodysToken;
            return true;
        }
        catch (InvalidOperationException error)
        {
            EngineLog.Error(error, $"keeping the bookmark {book.id}");
            return false;
        }
    }

    private void Undo(veva_bookmark before, int text)
    {
        Keep(before);
        Changed?.Invoke(before);
        Tell.Trouble(text);
    }
}
