/*
 * Gathers saved things from three sources: the host's bookmarks, the marks on the server and those
 * on this device. The constructor queues the bookmarks at once and starts two coroutines, one
 * describing the snapshots that AddBookmark collects, the other fetching and listing the marks.
 * Cards stand in two groups, and each group has a controller of the same name that tells whether
 * it is filled. A click leaves the screens with a command for the viewer; deleting takes two taps
 * and removes only the one card.
 */
using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Lists the user's marks and the bookmarks that the host keeps, the newest first, and opens them.</summary>
internal sealed class SavedPage
{
    private const int DateLetters = 10;
    private const int NotDeletedText = 2702, FromText = 2712;
    private const int PictureWidth = 512;

    /// <summary>So long the button that deletes stands where the first tap was.</summary>
    private const float SecondThoughtSeconds = 4;

    private readonly UiComponent page;
    private readonly HostScreens screens;
    /// <summary>
    /// AddBookmark adds to it while ShowStates walks through it, so that one goes by index; a
    /// foreach would throw when the list grows.
    /// </summary>
    private readonly List<(UiText Text, string Snapshot)> snapshots = [];

    public SavedPage(UiComponent page, HostScreens screens)
    {
        (this.page, this.screens) = (page, screens);
        LongList.Fill(page, Enumerable.Reverse(Bookmarks.All).Select(bookmark => (Action)(() => AddBookmark(bookmark))));
        Tick.StartTasklingInvoke(ShowStates());
        Tick.StartTasklingInvoke(ListMarks());
    }

    private static IHostBookmarks Bookmarks => ViewerContext.Current.Neighbours.HostBookmarks;

    private static string ViewName(JToken? number) => SceneManagement.instance.GetNounDBData(MarkText.Of(number))?.nounName ?? MarkText.Of(number);

    /// <summary>A bookmark's picture is as large as the screen, so it is read beside the frame.</summary>
    private static IEnumerator<Step?> ShowFile(UiImage image, string path)
    {
        var reading = Task.Run(() =>
        {
            var picture = Picture.Decode(OrdinaryFile.ReadAllBytes(path));
            // The height follows the width: 1920 by 1080 becomes 512 by 288. A very flat picture
            // of 2000 by 3 would come to 0, so 1 is the least.
            return picture.CutTo(PictureWidth, Math.Max(1, picture.Height * PictureWidth / picture.Width));
        });
        yield return Step.Of(reading);
        // If the file can't be read or decoded, the card simply keeps what it showed.
        if (reading.IsCompletedSuccessfully && !image.IsDisposed) image.OwnPicture = Photo.FromPicture(reading.Result);
    }

    /// <summary>Snapshots tell of thousands of parts, so one is read a frame.</summary>
    private IEnumerator<Step?> ShowStates()
    {
        // More may come meanwhile.
        for (var i = 0; i < snapshots.Count; i++)
        {
            // A frame passes before each snapshot, which also gives the list time to grow.
            yield return null;
            var (text, snapshot) = snapshots[i];
            if (text.IsDisposed) yield break;
            // The text stays as it is when the snapshot can't be parsed or has nothing to tell.
            if (allMarkCompress.Parse(snapshot) is { } shot && SavedState.Describe(shot) is { Length: > 0 } state) (text.Text, text.Visible) = (state, true);
        }
    }

    private IEnumerator<Step?> ListMarks()
    {
        var marks = new JArray();
        // Offline the server isn't asked, and no trouble is shown; the marks of the device are
        // listed either way.
        if (!MarkSaveDialogOffLine.isOffLine)
        {
            var reply = ServerWatch.Current.Get(HttpHelper.AddToken(Api.BaseUrlJiePou + "/somatrix/app/marker/mine"), ServerWatch.FileTime);
            yield return Step.Of(reply);
            if (page.IsDisposed) yield break;
            // A failed reply and one without a list both count as trouble, which also keeps
            // TellWhenEmpty from saying that nothing is saved.
            if (ServerReply.Successful(reply.Result.Text)?["result"] is JArray stored) marks.Merge(stored);
            else page.Require<UiText>("trouble").Visible = true;
        }
        // Each source is turned round on its own, so the device's marks come after all of the
        // server's, whatever their age.
        var ofServer = marks.OfType<JObject>().Reverse().Select(mark => (Action)(() => AddMark(mark, DeleteFromServer)));
        // Removal on the device is done at once and wrapped in a finished task, so that both kinds
        // fit the same delete function. Only these marks pass their iconUrl as a file.
        var ofDevice = MarkSaveDialogOffLine.Instance.GetData().Select(JObject.FromObject).Reverse()
            .Select(mark => (Action)(() => AddMark(mark, number => Task.FromResult(DeleteFromDevice(number)), MarkText.Of(mark["iconUrl"]))));
        LongList.Fill(page, ofServer.Concat(ofDevice));
        page.Require<UiText>("reading").Visible = false;
        TellWhenEmpty();
    }

    /// <summary>Without the server nobody knows whether anything is saved there.</summary>
    private void TellWhenEmpty() => page.Require<UiText>("nothing").Visible =
        !page.Require<UiText>("reading").Visible && !page.Require<UiText>("trouble").Visible && !page.Descendants().OfType<UiButton>().Any();

    private void AddBookmark(JObject bookmark)
    {
        var time = MarkText.Of(bookmark["add_time"]);
        // From 15 letters on, the time is cut into letters 0 to 9 and 10 to 14 with a space
        // between, and the rest is dropped. A shorter one is shown unchanged.
        var card = AddCard("bookmarks", ViewName(bookmark["appid"]), time.Length >= DateLetters + 5 ? $"{time[..DateLetters]} {time.Substring(DateLetters, 5)}" : time);
        var open = card.Require<UiButton>("bookmark");
        open.OnClick.Add(() => screens.Leave("ShowBookmark", Json.TextOf(bookmark)));
        Tick.StartTasklingInvoke(ShowFile(open.Require<UiImage>("picture"), HostBookmarks.PictureFile(bookmark)));
        // Describing is left to ShowStates, so that adding a card stays quick.
        snapshots.Add((open.Require<UiText>("state"), MarkText.Of(bookmark["mark_data"])));
        OfferDelete(card, () =>
        {
            Bookmarks.Remove(bookmark);
            return Task.FromResult(true);
        });
    }

    private static bool DeleteFromDevice(string number)
    {
        MarkSaveDialogOffLine.Instance.RemoveLabelFromDb(number);
        return true;
    }

    /// <summary>
    /// True only if the reply is a successful one. An exception from the request stays in the task,
    /// where Delete treats it like a refusal.
    /// </summary>
    private static async Task<bool> DeleteFromServer(string number) =>
        ServerReply.Successful(await HttpHelper.HTTPJsonGet($"{Api.BaseUrlJiePou}/somatrix/app/marker/delete?mkNo={Uri.EscapeDataString(number)}")) is not null;

    /// <param name="file">The picture of a mark that is on this device. Others come from anybody, and may name any file.</param>
    private void AddMark(JObject mark, Func<string, Task<bool>> delete, string? file = null)
    {
        // Marks with labels go to their own group; the others stand among the bookmarks.
        var hasLabels = MarkText.Of(mark["btnType"]).Contains(MarkKinds.Labels);
        var card = AddCard(hasLabels ? "marks" : "bookmarks", MarkText.Of(mark["title"]), ViewName(mark["nounNo"]));
        var open = card.Require<UiButton>("bookmark");
        open.Name = "savedMark";
        if (MarkText.Of(mark["receivedFrom"]) is { Length: > 0 } sender)
        {
            var from = open.Require<UiText>("from");
            (from.Text, from.Visible) = (string.Format(Tell.Text(FromText), sender), true);
        }

        open.OnClick.Add(() => screens.Leave("MarkerData", Json.TextOf(mark)));
        var picture = open.Require<UiLoader>("picture");
        // File.Exists gives false for null, so marks of the server get here without a file and
        // load their picture by its address.
        if (File.Exists(file)) Tick.StartTasklingInvoke(ShowFile(picture, file));
        else picture.Url = ViewerContext.Current.Servers.FromView(MarkText.Of(mark["iconUrl"]));

        // The other marks open alike, and a phone has no tools for labels.
        if (hasLabels && UIManager.IsHorizontal) Offer(card, "editMark", () => screens.Leave("MarkerEdit", Json.TextOf(mark)));
        var number = MarkText.Of(mark["mkNo"]);
        // The dialog for marks is told on the main thread, and only once the deletion has
        // succeeded.
        OfferDelete(card, () => delete(number).OnMainThread(isDeleted =>
        {
            if (isDeleted) MarkSaveDialog.Instance.NoteDeleted(number);
            return isDeleted;
        }));
    }

    /// <summary>A second tap deletes: nothing brings back what was saved.</summary>
    private void OfferDelete(UiComponent card, Func<Task<bool>> delete)
    {
        // Both buttons share one place: the first only uncovers the second for
        // SecondThoughtSeconds, and the second deletes.
        var (first, second) = (card.Require<UiButton>("delete"), card.Require<UiButton>("reallyDelete"));
        first.OnClick.Add(() => Tick.StartTasklingInvoke(WaitForSecondTap()));
        second.OnClick.Add(() => Tick.StartTasklingInvoke(Delete()));

        IEnumerator<Step?> WaitForSecondTap()
        {
            (first.Visible, second.Visible) = (false, true);
            yield return Step.Seconds(SecondThoughtSeconds);
            // A disabled second button means that the deletion has begun, so the first must not
            // come back over it.
            if (!card.IsDisposed && second.Enabled) (first.Visible, second.Visible) = (true, false);
        }

        IEnumerator<Step?> Delete()
        {
            // Keeps a further tap from starting the same deletion twice, and tells
            // WaitForSecondTap to leave the buttons alone.
            second.Enabled = false;
            var deleting = delete();
            yield return Step.Of(deleting);
            // Success is asked before Result, since Result would throw for a failed task.
            if (deleting is { IsCompletedSuccessfully: true, Result: true })
            {
                Remove(card);
                yield break;
            }

            Tell.Trouble(NotDeletedText);
            if (!page.IsDisposed) screens.Refresh();
        }
    }

    /// <summary>All others stay where they are seen.</summary>
    private void Remove(UiComponent card)
    {
        // The group must be taken before the card is disposed of, for it is needed afterwards to
        // count what is left.
        if (card.Parent is not { } group) return;
        card.Dispose();
        // Undoes what AddCard sets: 1 for a group with cards, 0 for an empty one.
        if (group.ChildCount == 0) page.RequireController(group.Name).SelectedIndex = 0;
        TellWhenEmpty();
    }

    private UiComponent AddCard(string group, string title, string detail)
    {
        var card = page.Ui!.Packages.Create("host", "SavedCard");
        page.Require<UiComponent>(group).AddChild(card);
        // Set with every card, so the group is shown as filled from its first one on.
        page.RequireController(group).SelectedIndex = 1;
        var open = card.Require<UiButton>("bookmark");
        (open.Title, open.Require<UiText>("detail").Text) = (title, detail);
        return card;
    }

    /// <summary>
    /// For buttons that are hidden unless a card has a use for them.
    /// </summary>
    private static void Offer(UiComponent card, string name, Action action)
    {
        var button = card.Require<UiButton>(name);
        button.Visible = true;
        button.OnClick.Add(action);
    }
}
