/*
 * Shows the shipped decks and those in the teachers' folder as cards, and opens a deck in the
 * player on a click. The constructor sets the folder texts and hands LongList one action per deck,
 * each of which adds a card through AddCard. Covers and the search for the film library run as
 * tasks beside the frame, and their coroutines put the results on the page if it is still there.
 */
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Courseware;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Lists our decks and those of the teachers, each by its first page, and plays them.</summary>
internal sealed class CoursewarePage
{
    private const int PictureSide = 640;

    private readonly UiComponent page;
    private readonly HostScreens screens;

    public CoursewarePage(UiComponent page, HostScreens screens)
    {
        (this.page, this.screens) = (page, screens);
        // Whoever pastes one of them into the window of his files finds it.
        var (own, copies) = (Deck.TeachersFolder, CopyBookMark.Instance.TempPPTDataPath);
        // The folder is made before it is shown, so that the user finds one even without any
        // decks.
        Guard.Run(() => SafeFile.MakeFolder(own), $"making '{own}'");
        page.Require<UiText>("folder").Text = own;
        page.Require<UiText>("copies").Text = copies;
        page.Require<UiButton>("guide").OnClick.Add(() => screens.ShowFile(Path.Combine(ViewerContext.Current.Files.Packaged, "guide", "slides.html")));
        LongList.Fill(page, Deck.Shipped().Select(deck => (Action)(() => AddCard("shipped", deck))).Concat(Deck.OfTeachers().Select(deck => (Action)(() => AddCard("own", deck)))));
        Tick.StartTasklingInvoke(TellOfFilms());
    }

    private IEnumerator<Step?> TellOfFilms()
    {
        var library = Task.Run(() => FilmLibrary.IsThere);
        yield return Step.Of(library);
        if (!page.IsDisposed) page.Require<UiComponent>("noFilms").Visible = !library.Result;
    }

    private static IEnumerator<Step?> ShowCover(UiButton card, Deck deck)
    {
        var reading = Task.Run(() => DeckCover.Of(deck, PictureSide));
        yield return Step.Of(reading);
        var cover = reading.Result;
        if (card.IsDisposed)
        {
            // The card would have taken the picture over; since it is gone, the picture must be
            // disposed of here.
            cover.FirstPage?.Dispose();
            yield break;
        }

        card.Title = cover.Title;
        card.Require<UiText>("pages").Text = string.Format(card.Require<UiText>("pages").Text, cover.PageCount);
        // The first case that holds wins: a hidden ending goes before damage, and damage before an
        // empty deck, so a damaged deck without pages shows as damaged.
        card.RequireController("State").SelectedPage = cover.HasHiddenEnding ? "text" : cover.IsDamaged ? "damaged" : cover.PageCount == 0 ? "empty" : "read";
        card.Require<UiImage>("picture").OwnPicture = cover.FirstPage;
    }

    private void AddCard(string group, Deck deck)
    {
        var card = (UiButton)page.Ui!.Packages.Create("host", "DeckCard");
        card.Name = Path.GetFileName(deck.Name);
        card.OnClick.Add(() => screens.EndRecording(() =>
        {
            screens.AwaitView();
            PPTPlayerPanel_PC.Open(deck);
        }));
        page.Require<UiComponent>(group).AddChild(card);
        // The card stands in the list at once, and its title, page count and picture follow when
        // the deck is read.
        Tick.StartTasklingInvoke(ShowCover(card, deck));
    }
}
