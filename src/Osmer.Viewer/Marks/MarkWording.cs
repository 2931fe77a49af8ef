using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>The texts of the save dialog by their numbers, so that they can be said again in another language.</summary>
/// <param name="Heading">Stands at the top.</param>
/// <param name="Tip">Says what saving will do.</param>
/// <param name="Categories">Stands above the categories.</param>
public sealed record MarkWording(int Heading, int Tip, int Categories = MarkWording.CategoryText)
{
    private const int NoteText = 46;
    private const int CategoryText = 47;
    private const int SaveText = 48;
    private const int TitleText = 49;

    internal void ShowOn(MarkForm form) =>
        form.SetTexts(Tell.Text(Heading), Tell.Text(TitleText), Tell.Text(NoteText), Tell.Text(Categories), Tell.Text(Tip), Tell.Text(SaveText));
}
