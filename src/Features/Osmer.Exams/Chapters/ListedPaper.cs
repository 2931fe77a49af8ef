namespace Osmer.Exams;

/// <summary>A leaf of the chapter tree: a paper, and where it lies.</summary>
public sealed record ListedPaper(BigList Bank, ChapterList Chapter, PaperList Paper);
