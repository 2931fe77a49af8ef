namespace Osmer.Exams;

/// <summary>A leaf of the chapter tree: a paper, and where it lies.</summary>
public sealed record ListedPaper(BigList Bank, ChapterList Chapter, PaperList Paper)
{
    private const string Separator = " · ";

    /// <summary>Its name without that of its chapter, under which it stands.</summary>
    public string Title => Paper.name is { } name && name.StartsWith(Chapter.chapter_name + Separator, StringComparison.Ordinal)
        ? name[(Chapter.chapter_name!.Length + Separator.Length)..]
        : Paper.name ?? "";
}
