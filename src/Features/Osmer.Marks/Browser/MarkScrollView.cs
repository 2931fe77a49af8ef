/*
 * Keeps the rows of one tab in step with the MarkList that the tabs share. Load has MarkList fetch
 * the pages, and each answer sets the page of the Server controller before ShowRows compares the
 * sorted entries with the rows at hand. A new order only needs ShowRows, whereas another filter
 * goes through Choose and asks the server again. Derived tabs supply the rows through AddRow.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A tab that lists what users have saved, with its order, its filter and its tip.</summary>
internal abstract class MarkScrollView : BrowserTab
{
    private const string Asked = "asked";
    private const string Silent = "silent";

    private readonly string btnType;
    private readonly Dictionary<MarkerData, BrowserRow> rows = [];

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
            Content.Scroller!.Position = default;
            ShowRows();
        });
        Menu_II.AddBodyParts(Bar1, Screen, Marks, Choose);
    }

    protected static MarkList Marks => Browser.Marks;

    protected MarkOpener Opener { get; }

    protected UiComponent Bar1 => Part<UiComponent>("Bar1");

    protected IReadOnlyCollection<MarkerData> Entries => rows.Keys;

    protected IEnumerable<BrowserRow> Rows => rows.Values;

    private UiComponent Empty => Part<UiComponent>("Image");

    private UiController Server => Node.RequireController("Server");

    /// <summary>Asks for the list anew, unless another tab has come to the front.</summary>
    public void Load()
    {
        if (Node.IsDisposed) return;
        Server.SelectedPage = Asked;
        // A reload above rows that are already listed stays without the word, as the list then has
        // children.
        LongAwaited.Tell(Empty, () => Server.SelectedPage == Asked && Content.ChildCount == 0);
        Tick.StartTasklingInvoke(Marks.GetMarkPage(btnType, 1, hasCome =>
        {
            if (Node.IsDisposed) return;
            // The page is Asked only until the first answer. If page 1 comes and page 2 fails, no
            // trouble is told, but the page turns Silent and ShowRows reveals the "Missing" part.
            if (!hasCome && Server.SelectedPage == Asked) Tell.Trouble(BrowserText.NoList);
            Server.SelectedPage = hasCome ? "answers" : Silent;
            ShowRows();
        }));
    }

    /// <summary>Begins at the top with the list of another choice.</summary>
    protected void Choose()
    {
        Content.Scroller!.Position = default;
        Load();
    }

    /// <summary>Rows that stay keep their pictures, and the list its place.</summary>
    public virtual void ShowRows()
    {
        var entries = Marks.Sorted(btnType);
        // The keys are copied first, because the loop removes from the dictionary that they come
        // from.
        foreach (var gone in rows.Keys.Except(entries).ToList())
        {
            rows.Remove(gone, out var row);
            row!.Node.Dispose();
        }

        for (var place = 0; place < entries.Count; place++)
        {
            if (!rows.TryGetValue(entries[place], out var row)) row = rows[entries[place]] = AddRow(entries[place]);
            // Moves only what stands wrong: when C is new before A and B, C goes to place 0, and A
            // and B then match as they are.
            if (Content.GetChildAt(place) != row.Node) Content.SetChildIndex(row.Node, place);
        }

        Empty.Visible = entries.Count == 0;
        Part<UiComponent>("Missing").Visible = entries.Count > 0 && Server.SelectedPage == Silent;
    }

    /// <summary>
    /// The row's node must be a child of Content, since ShowRows sets its index there.
    /// </summary>
    protected abstract BrowserRow AddRow(MarkerData entry);
}
