using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>The bookmarks and marks that the browser lists, with the filter, the kind and the order that the user has chosen.</summary>
public sealed class MarkList
{
    /// <summary>So often the server's list is read again from its first page because it has changed meanwhile.</summary>
    private const int MostRestarts = 3;

    /// <summary>Each tab's entries, and the question that they answer.</summary>
    private readonly Dictionary<string, (string Asked, List<MarkerData> Entries)> dic = [];
    private int requests;

    /// <summary>None filters nothing.</summary>
    public EnumBodyPart SelectedBody { get; set; }

    public EnumBtnSortOrderI curSortState { get; set; } = EnumBtnSortOrderI.NewestFirst;

    /// <summary>Holds for the marks; bookmarks have no kinds.</summary>
    public EnumBtnSortOrderII searchType { get; set; } = EnumBtnSortOrderII.my;

    /// <summary>Whether bookmarks are being ticked.</summary>
    public bool IsDeleting { get; set; }

    /// <summary>The ticked bookmarks, in the order of their ticks.</summary>
    public List<MarkerData> needDelete { get; } = [];

    /// <summary>The same, to go on with later; nothing while no bookmarks are being ticked.</summary>
    public IReadOnlyList<MarkerData>? Ticked
    {
        get => IsDeleting ? [.. needDelete] : null;
        set
        {
            IsDeleting = value is not null;
            needDelete.Clear();
            needDelete.AddRange(value ?? []);
        }
    }

    /// <summary>The chosen parts as marks store them, or the whole body.</summary>
    public string Label => string.Join(',', PartsIn(SelectedBody == 0 ? EnumBodyPart.part0 : SelectedBody).Select(part => part.fyName));

    private static IHostBookmarks HostBookmarks => ViewerContext.Current.Neighbours.HostBookmarks;

    public static IEnumerable<(EnumBodyPart Flag, MarkerClassifyEntity Part)> BodyParts => Enum.GetValues<EnumBodyPart>().Zip(MarkerClassifyEntity.BodyParts);

    /// <summary>The caption of the filter.</summary>
    public string GetBtnText() => SelectedBody == 0 ? Tell.Text(BrowserText.AllParts) : string.Join('/', PartsIn(SelectedBody).Select(part => part.Caption));

    /// <summary>What a tab holds, in the chosen order.</summary>
    public List<MarkerData> Sorted(string btnType)
    {
        List<MarkerData> entries = [.. dic.GetValueOrDefault(btnType).Entries ?? [], .. btnType == MarkKinds.Bookmark ? OfHostAndPanels() : []];
        return curSortState switch
        {
            EnumBtnSortOrderI.NameUp => [.. entries.OrderBy(entry => Osmer_DirFiles.SortKey(entry.title), StringComparer.Ordinal)],
            EnumBtnSortOrderI.NameDown => [.. entries.OrderByDescending(entry => Osmer_DirFiles.SortKey(entry.title), StringComparer.Ordinal)],
            EnumBtnSortOrderI.OldestFirst => [.. entries.Order(new TimeComparer())],
            _ => [.. entries.OrderDescending(new TimeComparer())],
        };
    }

    /// <summary>Those that show one of the chosen parts.</summary>
    public List<MarkerData> SelectBody(List<MarkerData> ds) => SelectedBody == 0 ? ds : ds.FindAll(entry => (entry.label & (int)SelectedBody) != 0);

    /// <summary>Fetches a tab's entries, from this page of the server's list to its last; after a failure it keeps those it had. Of several requests only the last one counts.</summary>
    /// <param name="action">Is told of each page whether it came.</param>
    public IEnumerator<Step?> GetMarkPage(string btnType, int page, Action<bool> action)
    {
        var own = ++requests;
        if (MarkSaveDialogOffLine.isOffLine)
        {
            dic[btnType] = ("", ReadFromDevice());
            action(true);
            yield break;
        }

        var (kind, label) = (btnType == MarkKinds.Bookmark ? EnumBtnSortOrderII.all : searchType, Label);
        var asked = $"{kind} {label}";
        var (total, restarts) = ("", 0);
        List<MarkerData> come = [];
        while (true)
        {
            JsonHelper.Wrapper<MarkerData>? reply = null;
            yield return Tick.StartTasklingInvoke(HttpHelper.IELoadPageJsonByHttp<MarkerData>(MarkRequests.mark_urlist(btnType, kind, label, page), answer => reply = answer, acError: null));
            if (own != requests) yield break;
            if (reply?.page is not { } part)
            {
                action(false);
                yield break;
            }

            // What was saved or deleted meanwhile has moved others from page to page.
            if (come.Count > 0 && part.totalCount != total && restarts++ < MostRestarts)
            {
                (page, come) = (1, []);
                continue;
            }

            var known = dic.GetValueOrDefault(btnType) is var (question, entries) && question == asked ? entries : [];
            total = part.totalCount;
            come = [.. come.UnionBy(Read(reply, part, known), entry => entry.mkNo)];
            var isLast = !int.TryParse(part.totalPage, out var pages) || page++ >= pages;
            dic[btnType] = (asked, isLast ? come : [.. come.UnionBy(known, entry => entry.mkNo)]);
            action(true);
            if (isLast) yield break;
        }
    }

    /// <summary>Nobody sees the list any more, so no further page is asked for.</summary>
    public void GiveUp() => requests++;

    /// <summary>Deletes the ticked bookmarks; whether they are gone. When the server refuses, all of them stay, and stay ticked.</summary>
    public Task<bool> DeleteTicked()
    {
        List<MarkerData> ticked = [.. needDelete];
        List<string> numbers = [.. ticked.Select(entry => entry.mkNo).Where(number => number.Length > 0)];
        if (numbers.Count > 0 && !MarkSaveDialogOffLine.isOffLine) return MarkRequests.DeleteSeveral(numbers).OnMainThread(reply => reply is not null && Forget(ticked));
        foreach (var number in numbers) MarkSaveDialogOffLine.Instance.RemoveLabelFromDb(number);
        return Task.FromResult(Forget(ticked));
    }

    /// <summary>Ticks the same bookmarks in a list that was made anew; those that it lacks lose their ticks.</summary>
    public void KeepTicks(IReadOnlyCollection<MarkerData> listed)
    {
        List<MarkerData> ticked = [.. needDelete.Select(old => listed.FirstOrDefault(entry => IsSame(entry, old))).OfType<MarkerData>()];
        needDelete.Clear();
        needDelete.AddRange(ticked);
    }

    /// <summary>Those of the host and of panels have no number.</summary>
    private static bool IsSame(MarkerData one, MarkerData other) => (one.mkNo, one.createTime, one.iconUrl) == (other.mkNo, other.createTime, other.iconUrl);

    /// <summary>They show a whole body, and no other part can be told of them.</summary>
    private IEnumerable<MarkerData> OfHostAndPanels() => SelectedBody == 0 || SelectedBody.HasFlag(EnumBodyPart.part0)
        ? [.. HostBookmarks.All.Select(record => new KeptBookmark(record)), .. BookMarkManager.instance.Rows.Own.Select(row => new PanelBookmark(row))]
        : [];

    private static IEnumerable<MarkerClassifyEntity> PartsIn(EnumBodyPart flags) => BodyParts.Where(entry => flags.HasFlag(entry.Flag)).Select(entry => entry.Part);

    private static int FlagsOf(string labels) => BodyParts.Where(entry => labels.Contains(entry.Part.fyName, StringComparison.Ordinal)).Sum(entry => (int)entry.Flag);

    /// <summary>One that hasn't changed since stays the same object, and its card stays too.</summary>
    private static IEnumerable<MarkerData> Read(JsonHelper.Wrapper<MarkerData> reply, JsonHelper.Page page, List<MarkerData> known)
    {
        // The host only knows the user's token; the lists tell which member that is.
        if (reply.mbId.Length > 0) ViewerContext.Current.Settings.SetString(MarkRules.MemberKey, reply.mbId);
        var collected = reply.collectMkNosStr.Split(',', StringSplitOptions.TrimEntries);
        foreach (var entry in page.list.OfType<MarkerData>())
        {
            (entry.label, entry.isCollect) = (FlagsOf(entry.labels), collected.Contains(entry.mkNo));
            yield return known.Find(old => old.mkNo == entry.mkNo) is { } old && Json.Write(old) == Json.Write(entry) ? old : entry;
        }
    }

    private List<MarkerData> ReadFromDevice()
    {
        var entries = MarkSaveDialogOffLine.Instance.GetData().ConvertAll(row => Json.Read<MarkerData>(Json.Write(row))!);
        foreach (var entry in entries) entry.label = FlagsOf(entry.labels);
        return SelectedBody.HasFlag(EnumBodyPart.part0) ? entries : SelectBody(entries);
    }

    /// <summary>Takes entries out that are deleted.</summary>
    public bool Forget(List<MarkerData> gone)
    {
        foreach (var entry in gone.OfType<PanelBookmark>()) Tick.StartTasklingInvoke(BookMarkManager.instance.Rows.DeleteDbMark(entry.Bookmark));
        foreach (var entry in gone.OfType<KeptBookmark>()) HostBookmarks.Remove(entry.Record);
        foreach (var (_, entries) in dic.Values) entries.RemoveAll(entry => gone.Exists(other => IsSame(entry, other)));
        needDelete.RemoveAll(entry => gone.Exists(other => IsSame(entry, other)));
        foreach (var entry in gone) MarkSaveDialog.Instance.NoteDeleted(entry.mkNo);
        return true;
    }
}
