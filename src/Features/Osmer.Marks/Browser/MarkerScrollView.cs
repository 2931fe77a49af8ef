using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The tab of the marks: the user's own, those he has collected, and those of others.</summary>
internal sealed class MarkerScrollView : MarkScrollView
{
    public MarkerScrollView(UiComponent screen, MarkOpener opener) : base(screen, opener, MarkKinds.Labels, BrowserText.MarkTip, PrefsManager.CloseTipIII) =>
        Menu_II.AddOptions(Bar1, Screen, "Kind", BrowserText.Of, () => Marks.searchType, kind =>
        {
            Marks.searchType = kind;
            Load();
        });

    protected override void AddRow(MarkerData entry) => _ = new MarkerItem(Content, entry, Opener, Load);
}
