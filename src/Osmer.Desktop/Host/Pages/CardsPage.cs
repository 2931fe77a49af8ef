/*
 * Shows where the printable cards lie, and lets the user scan or print only where the film library
 * is there. Fill sets the texts and the scan button, then starts OfferCards, which runs over
 * several frames. That one enables scanning first, waits for the cards to be made, and only then
 * offers their folder and sample pictures.
 */
using Osmer.AugmentedReality;
using Osmer.Core;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Leads to the cards for printing, and to the scan.</summary>
internal static class CardsPage
{
    private static readonly string[] Samples = ["JCMXST016", "JCMXST017", "QUYU001"];

    public static void Fill(UiComponent page, HostScreens screens)
    {
        page.Require<UiText>("folder").Text = CardShelf.Folder;
        page.Require<UiButton>("scan").OnClick.Add(() => screens.CloseAndSend("IntoArPellam", ""));
        Tick.StartTasklingInvoke(OfferCards(page, screens));
    }

    /// <summary>Nobody prints a card for a camera that can't be read here.</summary>
    private static IEnumerator<Step?> OfferCards(UiComponent page, HostScreens screens)
    {
        var (scan, print) = (page.Require<UiButton>("scan"), page.Require<UiButton>("print"));
        scan.Enabled = print.Enabled = false;
        var library = Task.Run(() => FilmLibrary.IsThere);
        yield return Step.Of(library);
        // The page may have been closed during the wait, so this is asked after each one, before
        // any child is touched.
        if (page.IsDisposed) yield break;
        page.RequireController("Camera").SelectedPage = library.Result ? "read" : "unread";
        if (!library.Result) yield break;
        scan.Enabled = true;
        yield return Step.Of(ViewerContext.Current.MakeCards());
        if (page.IsDisposed) yield break;
        print.Enabled = Directory.Exists(CardShelf.Folder);
        print.OnClick.Add(() => screens.ShowFile(CardShelf.Folder));
        // The numbering comes after the filter, so a missing file leaves no gap: without the first
        // sample, the second goes into sample0.
        foreach (var (index, file) in Samples.Select(view => Path.Combine(CardShelf.Folder, view + ".jpg")).Where(File.Exists).Index())
            page.Require<UiImage>($"sample{index}").OwnPicture = Photo.FromFile(file);
    }
}
