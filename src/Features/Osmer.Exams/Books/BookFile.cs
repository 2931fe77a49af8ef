using Newtonsoft.Json;

namespace Osmer.Exams;

/// <summary>The file of one book. What the user has answered is never written over unread: a damaged file is set aside, a locked one left alone.</summary>
internal sealed class BookFile(string path)
{
    private bool isUnread;

    /// <summary>What couldn't be written yet.</summary>
    private ExamRoot? unwritten;

    public string Path => path;

    /// <summary>None for a text that is no book.</summary>
    public static ExamRoot? Parse(string text)
    {
        try { return Json.Read<ExamRoot>(text) is { IsWhole: true } book ? book : null; }
        catch (JsonException) { return null; }
    }

    /// <summary>None when it is missing, empty or can't be used. What couldn't be written counts, not what the file still holds.</summary>
    public ExamRoot? Read()
    {
        if (unwritten is not null) return unwritten;
        isUnread = false;
        if (!File.Exists(path)) return null;
        try
        {
            var text = File.ReadAllText(path);
            if (text.Trim() == "null") return null;
            if (Parse(text) is { } book) return book;
            SafeFile.SetAside(path);
            osmer_log.error_log("GetKwtmChapterData error--" + path);
            ExamText.Damaged.Tell();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isUnread = true;
            Fail(error);
        }
        return null;
    }

    public void Write(ExamRoot? book)
    {
        if (book is null || isUnread) return;
        try
        {
            SafeFile.Write(path, Json.Write(book));
            unwritten = null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unwritten = book;
            Fail(error);
        }
    }

    /// <summary>Tries again what couldn't be written.</summary>
    public void Finish() => Write(unwritten);

    private void Fail(Exception error)
    {
        osmer_log.error_log($"{path}: {error.Message}");
        ExamText.NotSaved.Tell();
    }
}
