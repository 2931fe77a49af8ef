using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>The texts of the save dialog by their numbers, so that they can be said again in another language.</summary>
/// <param name="Heading">Stands at the top.</param>
/// <param name="New">Says where to find what is saved for the first time, or under another title.</param>
/// <param name="Replaces">Says that saving takes the place of what was saved before.</param>
/// <param name="Categories">Stands above the categories.</param>
public sealed record MarkWording(int Heading, int New, int Replaces, int Categories = MarkWording.CategoryText)
{
    private const int NoteText = 46;
    private const int CategoryText = 47;
    private const int SaveText = 48;
    private const int TitleText = 49;

    internal void ShowOn(MarkForm form, bool replaces) =>
        form.SetTexts(Tell.Text(Heading), Tell.Text(TitleText), Tell.Text(NoteText), Tell.Text(Categories), Tell.Text(replaces ? Replaces : New), Tell.Text(SaveText));
}
