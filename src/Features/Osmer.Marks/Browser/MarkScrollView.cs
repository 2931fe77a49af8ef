using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A tab that lists what users have saved, with its order, its filter and its tip.</summary>
internal abstract class MarkScrollView : BrowserTab
{
    private const string Asked = "asked";

    private readonly string btnType;

    protected MarkScrollView(UiComponent screen, MarkOpener opener, string btnType, int tip, string tipKey) : base(screen, "MarkTab")
    {
        (this.btnType, Opener) = (btnType, opener);
        Part<UiText>("TipText").Text = Tell.Text(tip);
        // A phone has no tool for labels.
        Part<UiComponent>("Tip").Visible = !PrefsManager.HasKey(tipKey) && (btnType != MarkKinds.Labels || UIManager.IsHorizontal);
        Part<UiButton>("TipBtn").OnClick.Add(() =>
        {
            PrefsManager.SetKey(tipKey);
            Part<UiComponent>("Tip").Visible = false;
        });
        Menu_II.AddOptions(Bar1, Screen, "Order", BrowserText.Of, () => Marks.curSortState, order =>
        {
            Marks.curSortState = order;
            ShowRows();
        });
        Menu_II.AddBodyParts(Bar1, Screen, Marks, Load);
    }

    protected static MarkList Marks => Browser.Marks;

    protected MarkOpener Opener { get; }

    protected UiComponent Bar1 => Part<UiComponent>("Bar1");

    private UiComponent Empty => Part<UiComponent>("Image");

    private UiController Server => Node.RequireController("Server");

    /// <summary>Asks for the list anew, unless another tab has come to the front.</summary>
    public void Load()
    {
        if (Node.IsDisposed) return;
        Server.SelectedPage = Asked;
        LongAwaited.Tell(Empty, () => Server.SelectedPage == Asked && Content.ChildCount == 0);
        Tick.StartTasklingInvoke(Marks.GetMarkPage(btnType, 1, hasCome =>
        {
            if (Node.IsDisposed) return;
            if (!hasCome) Tell.Trouble(BrowserText.NoList);
            Server.SelectedPage = hasCome ? "answers" : "silent";
            ShowRows();
        }));
    }

    protected virtual void ShowRows()
    {
        ClearRows();
        var entries = Marks.Sorted(btnType);
        entries.ForEach(AddRow);
        Empty.Visible = entries.Count == 0;
    }

    protected abstract void AddRow(MarkerData entry);
}
