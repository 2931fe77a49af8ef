using Newtonsoft.Json;

namespace Osmer.Exams;

/// <summary>
/// The file of one book. What the user has answered is never written over unread: a damaged file is set aside, a locked one left alone,
/// and what another window has written meanwhile stays.
/// </summary>
internal class BookFile(string path)
{
    private bool isUnread;

    /// <summary>What couldn't be written yet.</summary>
    private ExamRoot? unwritten;

    public string Path => path;

    /// <summary>The book as this window last read or wrote it.</summary>
    protected string? Known { get; private set; }

    /// <summary>None for a text that is no book.</summary>
    public static ExamRoot? Parse(string? text)
    {
        try { return Json.Read<ExamRoot>(text ?? "") is { IsWhole: true } book ? book : null; }
        catch (JsonException) { return null; }
    }

    /// <summary>The same for a user's book, in which the questions get the numbers of today.</summary>
    protected static ExamRoot? Open(string? text)
    {
        var book = Parse(text);
        if (book is not null) EarlierNumbers.Replace(book);
        return book;
    }

    /// <summary>None when it is missing, empty or can't be used. What couldn't be written counts, not what the file still holds.</summary>
    public ExamRoot? Read()
    {
        if (unwritten is not null) return unwritten;
        isUnread = false;
        try
        {
            Known = Stored();
            return ReadWhole(Known);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isUnread = true;
            Fail(error);
            return null;
        }
    }

    public void Write(ExamRoot? book)
    {
        if (book is null || isUnread) return;
        try
        {
            using var turn = SafeFile.TakeTurn(path);
            var stored = Stored();
            var others = stored == Known ? null : ReadWhole(stored);
            SafeFile.Write(path, Json.Write(others is null ? book : Merge(book, others)));
            Known = Json.Write(book);
            unwritten = null;
            NoteWritten();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unwritten = book;
            Fail(error);
        }
    }

    /// <summary>Tries again what couldn't be written.</summary>
    public void Finish() => Write(unwritten);

    /// <summary>Brings what was changed here into a book that another window has written.</summary>
    protected virtual ExamRoot Merge(ExamRoot book, ExamRoot others) => book;

    protected virtual void NoteWritten()
    {
    }

    private string? Stored() => File.Exists(path) ? OrdinaryFile.ReadAllText(path) : null;

    private ExamRoot? ReadWhole(string? text)
    {
        if (text is null || text.Trim() == "null") return null;
        if (Open(text) is { } book) return book;
        SafeFile.SetAside(path);
        EngineLog.Error("GetKwtmChapterData error--" + path);
        ExamText.Damaged.Tell();
        return null;
    }

    private void Fail(Exception error)
    {
        EngineLog.Error($"{path}: {error.Message}");
        ExamText.NotSaved.Tell();
    }
}
