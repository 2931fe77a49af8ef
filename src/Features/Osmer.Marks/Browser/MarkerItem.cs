using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The card of a mark: it opens, collects, copies, edits, deletes and publishes it, and tells how its review stands.</summary>
internal sealed class MarkerItem : BrowserRow
{
    public const int LongestTitle = 14;

    private const int DateLetters = 10;

    private readonly MarkerData data;
    private readonly UiButton BtnCollect;
    private readonly Action listChanged;

    /// <param name="listChanged">Is told when the server has got a mark more or less.</param>
    public MarkerItem(UiComponent parent, MarkerData data, MarkOpener opener, Action listChanged) : base(parent, "MarkerItem")
    {
        (this.data, this.listChanged, BtnCollect) = (data, listChanged, Part<UiButton>("Collect"));
        Part<UiText>("title").Text = BrowserText.Short(LongestTitle, data.title);
        Part<UiText>("Time").Text = data.createTime[..Math.Min(DateLetters, data.createTime.Length)];
        ShowPicture(data.iconUrl);
        RowPictures.Current.Show(Part<UiImage>("Head"), data.headImgUrl);
        DispatchPubState();

        var more = Part<UiButton>("ButtonV");
        more.Visible = BtnCollect.Visible = !MarkSaveDialogOffLine.isOffLine;
        more.OnClick.Add(() => Part<UiComponent>("Bar").Visible = more.Selected);
        BtnCollect.OnClick.Add(OnCollect);
        Part<UiButton>("Open").OnClick.Add(() => opener.Open(data, isEditing: false));
        Part<UiButton>("ButtonII").OnClick.Add(() => opener.Open(data, isEditing: true));
        AskBefore("ButtonIII", BrowserText.AskDelete, Answers.Delete, MarkRequests.Delete, _ => RightMainController.Instance.Marks.Forget([data]));
        AskBefore("ButtonIV", BrowserText.AskPublish, Answers.Publish, MarkRequests.Publish, reply =>
        {
            data.pubState = reply.result?.pubState ?? data.pubState;
            return false;
        });
        AskBefore("ButtonI", BrowserText.AskCopy, Answers.Copy, MarkRequests.Copy, _ =>
        {
            Tell.Done(BrowserText.Copied);
            Part<UiComponent>("Bar").Visible = more.Selected = false;
            return true;
        });
    }

    private void DispatchPubState()
    {
        var (icon, text) = data switch
        {
            { IsDeleted: true } => ("trash", Tell.Text(BrowserText.Deleted)),
            { IsUnderReview: true } => ("history", Tell.Text(BrowserText.UnderReview)),
            { IsRejected: true } => ("warning", Tell.Text(BrowserText.Rejected)),
            _ => ("", ""),
        };
        (Part<UiLoader>("StateIcon").Url, Part<UiText>("Discrib").Text, Part<UiComponent>("State").Visible) = (icon, text, text.Length > 0);
        Part<UiComponent>("Tipe").Visible = data.IsPublished && !data.IsDeleted;
        (BtnCollect.Selected, BtnCollect.Title) = (data.isCollect, data.collectCount);

        // What is gone can only be taken out of the collection.
        BtnCollect.Enabled = data.isCollect || !data.IsDeleted;

        // A phone has no tools for labels.
        Part<UiButton>("ButtonI").Enabled = data.isCanCopy;
        Part<UiButton>("ButtonII").Enabled = data.isCanEdit && UIManager.IsHorizontal;
        Part<UiButton>("ButtonIII").Enabled = data.isCanDel;
        Part<UiButton>("ButtonIV").Enabled = data.isCanUpload;
    }

    private void OnCollect()
    {
        var isWanted = !data.isCollect;
        Send(isWanted ? MarkRequests.Collect : MarkRequests.Uncollect, reply =>
        {
            (data.isCollect, data.collectCount) = (isWanted, reply.collectNum);
            return false;
        });
    }

    private void AskBefore(string button, int question, int answer, Func<MarkerData, Task<HttpHelper.Result?>> request, Func<HttpHelper.Result, bool> done) =>
        Part<UiButton>(button).OnClick.Add(() => UIManager.ShowAlertModule(
            UIManager.IsHorizontal, Tell.Text(question).Replace("{0}", TextMarkup.Escape($"<{data.title}>")), Tell.Text(BrowserText.QuestionTitle),
            Tell.Text(answer), Tell.Text(Answers.Cancel), () => Send(request, done), null));

    /// <summary>The card asks nothing more until the server has answered, and then shows what holds.</summary>
    /// <param name="request">Asks the server.</param>
    /// <param name="done">Takes its answer; true when the list has a mark more or less now.</param>
    private void Send(Func<MarkerData, Task<HttpHelper.Result?>> request, Func<HttpHelper.Result, bool> done)
    {
        Allow(false);
        Tick.StartTasklingInvoke(Await(request(data), done));
    }

    private IEnumerator<Step?> Await(Task<HttpHelper.Result?> request, Func<HttpHelper.Result, bool> done)
    {
        yield return Step.Of(request);
        if (request.Result is { } reply && (done(reply) || Node.IsDisposed)) listChanged();
        Allow(true);
        if (!Node.IsDisposed) DispatchPubState();
    }

    /// <summary>While a question stands, a change of the language or the window may put another card in the place of this one.</summary>
    private void Allow(bool isAllowed)
    {
        if (!Node.IsDisposed) BtnCollect.Touchable = Part<UiComponent>("Bar").Enabled = isAllowed;
    }
}
