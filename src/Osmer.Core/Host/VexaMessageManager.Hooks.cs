/*
 * Carries out the viewer's own reactions to a message that goes to the host. SendMessageToRN calls
 * RunHooks last, after handing over the text and giving the callback its id. The message's name
 * decides whether drawings are hidden or shown and what the meridian bar is told. A "title" also
 * releases the one-time callbacks and then starts a waiting bookmark, so a callback must be set
 * before that message goes out.
 */
using static Osmer.Core.ReactMessage;

namespace Osmer.Core;

public sealed partial class VexaMessageManager
{
    /// <summary>
    /// Matches the text that SceneInnerMessage.title.ToString() puts into a message, so renaming
    /// the member changes both together.
    /// </summary>
    private const string Title = nameof(SceneInnerMessage.title);

    /// <summary>
    /// Names in these sets match by exact case: "openAR" hides the drawings, "openar" does nothing.
    /// </summary>
    private static readonly HashSet<string> HidesDrawings = ["IntoLabel", "openAR", "openSubScene", "enterGLJAnim"];
    private static readonly HashSet<string> ShowsDrawings = ["ExitLabel", "SaveLabel", "exitSubScene", "CloseSubScene", "enterZTR"];

    private static readonly HashSet<string> BarMessages =
    [
        "backKY", "acu", "backSJ", "kaya", "consoleSelectLineName", "selectLineName", "jiegou", "boneSize", "nerve", "EmptyJM",
        "ClickBlank", "reset", "blank", "model", "backKWTM", "cancleNeiBu",
    ];

    /// <summary>Runs once, at the next "title": the view that was asked for stands.</summary>
    public Action? titleCallback { get; set; }

    /// <summary>The same for the conversion of old bookmarks, which gets <see cref="convert3dMark"/> back.</summary>
    public Action<object?>? bookConvertTitleCallBack { get; set; }

    public object? convert3dMark { get; set; }

    /// <summary>Runs at "LoadAllComplete" while the meridian bar listens.</summary>
    public Action? OnLoadAllComplete { get; set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public void ClearTitleCallback()
    {
        osmer_log.osmer_write_log("clear titleCallback");
        titleCallback = null;
        bookConvertTitleCallBack = null;
        convert3dMark = null;
    }

    /// <summary>What the viewer itself does after a message went out, in this order.</summary>
    private void RunHooks(VexaMessage message)
    {
        osmer_log.osmer_write_log($"接收消息name:{message.name}");
        Guard.Run(() => clearDraw(message.name), "hiding or showing the drawings");
        if (message.name == Title) RunTitleHooks();
        Guard.Run(() => Neighbours.SpokenFeedback.OnVoiceSendHandle(message.name, message.data, "", false), "the spoken feedback");
        if (message.name == Title) Guard.Run(LoadWaitingBookmark, "loading a bookmark");
        // Read only now, so a state that an earlier hook changed already counts for this message.
        if (Neighbours.MeridianBar.KWTMKAYABottomState == "true") Guard.Run(() => TellMeridianBar(message), "the meridian bar");
    }

    private static void clearDraw(string name)
    {
        if (HidesDrawings.Contains(name)) ShowDrawings(false, "隐藏绘图笔迹");
        if (ShowsDrawings.Contains(name)) ShowDrawings(true, "显示绘图笔迹");
        // Set before RunTitleHooks runs, so the title callbacks already find the model marked as
        // loaded.
        if (name == Title) CopyAssets.IsLoadModelDone = true;
    }

    private static void ShowDrawings(bool visible, string log)
    {
        osmer_log.osmer_write_log(log);
        // HideMaps gets true when the drawings are to show and false when they are to go. Outside
        // the anatomy apps only the log line is written.
        if (business.IsAnatomy(InitConfigHandler.currApp)) Neighbours.PaintBoards.HideMaps(visible);
    }

    private void RunTitleHooks()
    {
        if (titleCallback is { } opened) Guard.Run(opened, "what waits for the view");
        if (bookConvertTitleCallBack is { } converted) Guard.Run(() => converted(convert3dMark), "the conversion of a bookmark");
        // Clearing comes last because the conversion still needs convert3dMark; it also drops
        // whatever the two callbacks registered meanwhile.
        ClearTitleCallback();
    }

    private void LoadWaitingBookmark()
    {
        if (Neighbours.Bookmarks.IsLoadBookmark)
        {
            osmer_log.error_log("startLoadBookMark----------------");
            // The completion message goes out through SendMessageToRn and so passes RunHooks too;
            // its name isn't "title", so it doesn't start the bookmark again.
            StartRoutine(Neighbours.Bookmarks.startLoadBookMark(() => SendMessageToRn(SceneInnerMessage.LoadBookmarkCompleted, "")));
        }
        if (Neighbours.Bookmarks.IsLoadPPTBookMark) osmer_log.error_log("startLoadPPTBookMark------------title----");
    }

    private void TellMeridianBar(VexaMessage message)
    {
        var bar = Neighbours.MeridianBar;
        if (BarMessages.Contains(message.name)) bar.getVexaMsg(message);
        else if (message.name is "SearchModel" or "openSearch") bar.GetPickerMsg(message);
        else if (message.name is "openBrush" or "hideUI") bar.hideShowUI(false);
        else if (message.name is "closeBrush" or "showUI") bar.hideShowUI(true);
        // Stands apart from the chain above and keeps its callback, so it runs at each
        // "LoadAllComplete" that gets here, unlike titleCallback.
        if (message.name == "LoadAllComplete") OnLoadAllComplete?.Invoke();
    }
}
