using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The tab of the marks: the user's own, those he has collected, and those of others.</summary>
internal sealed class MarkerScrollView : MarkScrollView
{
    private readonly Action reload;

    /// <param name="reload">Fetches the list for the tab of marks that is shown then, if any.</param>
    public MarkerScrollView(UiComponent screen, MarkOpener opener, Action reload) : base(screen, opener, MarkKinds.Labels, BrowserText.MarkTip, PrefsManager.CloseTipIII)
    {
        this.reload = reload;
        Menu_II.AddOptions(Bar1, Screen, "Kind", BrowserText.Of, () => Marks.searchType, kind =>
        {
            Marks.searchType = kind;
            Choose();
        });
    }

    protected override BrowserRow AddRow(MarkerData entry) => new MarkerItem(Content, entry, Opener, reload);
}
