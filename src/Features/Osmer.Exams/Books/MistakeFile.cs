namespace Osmer.Exams;

/// <summary>The file with the book of mistakes. What enters and leaves the book here does so in the book of another window too.</summary>
internal sealed class MistakeFile(string path) : BookFile(path)
{
    private readonly List<Action<ExamRoot>> unwritten = [];

    public void Note(Action<ExamRoot> change) => unwritten.Add(change);

    protected override ExamRoot Merge(ExamRoot book, ExamRoot others)
    {
        unwritten.ForEach(change => change(others));
        return others;
    }

    protected override void NoteWritten() => unwritten.Clear();
}
