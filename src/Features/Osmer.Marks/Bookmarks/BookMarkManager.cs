using Newtonsoft.Json.Linq;
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Marks;

/// <summary>Hands bookmarks to the host, and restores those that it sends back as soon as their view stands.</summary>
public sealed class BookMarkManager : IBookmarks
{
    internal const int UnreadableText = 2704;

    /// <summary>The host's bookmark that waits for its view.</summary>
    private (string View, allMarkCompress Shot, Task<List<PieceShape>> Cuts)? currBookMarkData;
    private Routine? watch;

    public BookMarkManager() => Panel = new BookMarkUIManager(Rows);

    public static BookMarkManager instance => ViewerContext.Current.Shared<BookMarkManager>();

    public PanelBookmarks Rows { get; } = new();
    public BookMarkUIManager Panel { get; }

    /// <summary>The last bookmark that the host got in this run.</summary>
    public string mark_temp { get; private set; } = "";

    /// <summary>A bookmark waits, and its own view is in front.</summary>
    public bool IsLoadBookmark => currBookMarkData is { } waiting && waiting.View == (FrontView.OwnScene?.SceneNoun ?? FrontView.Current?.Row?.nounNo);

    public void Save()
    {
        mark_temp = "";
        HostBookmark.AskBefore(() => HostBookmark.Send(ShotManager.instance.SaveShot(), text => mark_temp = text));
    }

    /// <summary>Whatever comes of it, the host hears in the end that it is over.</summary>
    public void LoadBookmark(string mark)
    {
        if (Open(MarkText.Read(mark) as JObject)) return;
        ViewerContext.Current.Neighbours.Ui.ShowAlert(Tell.Text(UnreadableText));
        TellCompleted();
    }

    /// <summary>Opens a bookmark that the host keeps with its view; false when it is damaged.</summary>
    public bool Open(JObject? record)
    {
        if (allMarkCompress.Parse(MarkText.Of(record?["mark_data"])) is not { } shot) return false;
        Open(MarkText.Of(record!["appid"]), shot, BookmarkCuts.Read(MarkText.Of(record["mark_name"])));
        return true;
    }

    /// <summary>Opens a bookmark of the panel with its view; false when it is damaged.</summary>
    public bool Open(veva_bookmark bookmark)
    {
        if (allMarkCompress.Parse(bookmark.mark) is not { } shot)
        {
            Tell.Trouble(UnreadableText);
            return false;
        }
        Open(bookmark.appid, shot, Task.FromResult<List<PieceShape>>([]));
        return true;
    }

    [Offered]
    public void LoadTempMark() => LoadBookmark(mark_temp);

    public IEnumerator<Step?> startLoadBookMark(Action callback)
    {
        var waiting = currBookMarkData;
        currBookMarkData = null;
        if (waiting is var (_, shot, cuts))
        {
            var body = FrontView.Current?.Body;
            yield return Step.Of(cuts);
            if (FrontView.Current?.Body == body) Show(shot, cuts.Result);

            // The others take their state when they come; these have to be there for theirs.
            List<string> needed = [.. shot.Selected, .. cuts.Result.Select(piece => piece.ModelName)];
            if (needed.Exists(name => FrontView.Current?.Anatomy?.IsAwaited(name) == true))
            {
                yield return ShotManager.instance.WhenLoaded(needed);
                if (FrontView.Current?.Body == body) Show(ShotManager.instance.GoOnWith(shot), cuts.Result);
            }
        }
        callback();
    }

    public bool AreMissing => Rows is { IsWhole: false, IsFetching: false };

    public void InitBookmarks() => Panel.Fill();

    public void Forget() => Rows.Forget();

    public void GetBookmarkFromWeb(string token) => Rows.Fetch(token);

    public void FetchNews() => Rows.FetchNews();

    /// <summary>Brings the view in front into the state of a bookmark.</summary>
    internal static void Show(allMarkCompress shot, List<PieceShape> cuts) => Guard.Run(() =>
    {
        if (FrontView.Current?.Anatomy is FullAnatomyModelView view) view.ShowPieces(EarlierPieces.Fit(cuts, shot, view));
        FrontView.Current?.Pull?.PutAllBack();
        // What is stored never says that the places count, but here they do, as they do for marks.
        shot.isSpliteMode = true;
        ShotManager.instance.RevertShot(shot);
        LeftOut.TellOf(shot, FrontView.Current?.Anatomy);
    }, "restoring a bookmark");

    private void Open(string view, allMarkCompress shot, Task<List<PieceShape>> cuts)
    {
        watch?.Stop();
        currBookMarkData = (view, shot, cuts);
        ViewSwitch.Current.changeSubmodel(view);
        watch = Tick.StartTasklingInvoke(WatchSwitch());
    }

    private static void TellCompleted() => VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.LoadBookmarkCompleted, "");

    /// <summary>No title comes when the switch takes the request for a repeat, refuses it, or is given another.</summary>
    private IEnumerator<Step?> WatchSwitch()
    {
        yield return Step.Until(() => currBookMarkData is null || !ViewSwitch.Current.OwesTitle);
        if (currBookMarkData is null) yield break;
        if (!IsLoadBookmark) currBookMarkData = null;
        Tick.StartTasklingInvoke(startLoadBookMark(TellCompleted));
    }
}
