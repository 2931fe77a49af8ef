using System.Text;
using Newtonsoft.Json;
using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>
/// Keeps a lesson while it is being recorded, so that a sudden end costs only its last seconds. Each line of the file holds the steps of one of them;
/// whoever looks at the lessons next makes a whole one of it.
/// </summary>
public sealed class GrowingLesson : IDisposable
{
    private const string Ending = ".growing";

    /// <summary>In seconds.</summary>
    private const double Pause = 1;

    /// <summary>In bytes. Whole days of steps are shorter, and a file can pretend any size.</summary>
    private const long MostBytes = 256 << 20;

    private readonly Lock gate = new();

    /// <summary>No other window can open it while this one lives.</summary>
    private readonly FileStream file;

    /// <summary>Tells how many steps are in the file.</summary>
    private Task<int> writing = Task.FromResult(0);

    private double nextTime;

    private GrowingLesson(string path) => file = new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.None, bufferSize: 0);

    /// <summary>Nothing where it can't be written; the lesson itself then waits for room.</summary>
    /// <param name="time">In the form of <see cref="RecordDoc.TimeFormat"/>.</param>
    public static GrowingLesson? Begin(string folder, string time)
    {
        try
        {
            SafeFile.MakeFolder(folder);
            return new GrowingLesson($"{folder}{time}.{Guid.NewGuid():N}{Ending}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"A lesson can't be kept in '{folder}' while it grows: {error.Message}");
            return null;
        }
    }

    /// <summary>Writes beside the frame what has come since the last time.</summary>
    /// <param name="count">So many steps don't change any more.</param>
    public void Keep(List<RecordItem> steps, int count, double now)
    {
        if (now < nextTime || !writing.IsCompleted || writing.Result is var kept && kept >= count) return;
        nextTime = now + Pause;
        var fresh = steps.GetRange(kept, count - kept);
        writing = Task.Run(() => Write(fresh) ? count : kept);
    }

    /// <summary>The lesson has a file of its own now.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            file.Dispose();
            File.Delete(file.Name);
        }
    }

    /// <summary>The files of recordings that were cut short, or still go on.</summary>
    public static string[] LeftIn(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Ending) : [];

    /// <summary>Makes whole lessons of those whose recording was cut short.</summary>
    public static void CompleteAll(string folder)
    {
        foreach (var path in LeftIn(folder))
        {
            try
            {
                using (var left = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
                {
                    if (left is { CanSeek: true, Length: > MostBytes }) throw new IOException("It is too large for a lesson.");
                    // A pipe or a device has no length, and would never end.
                    if (left is { CanSeek: true, Length: > 0 }) Complete(left, folder);
                }

                File.Delete(path);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Write($"'{path}' is still being recorded, or can't be read: {error.Message}");
            }
        }
    }

    private static void Complete(FileStream left, string folder)
    {
        var lesson = new RecordDoc { CreateTime = Path.GetFileName(left.Name).Split('.')[0], RecordCommandList = Read(left) };
        lesson.EndBeforeMissingFiles(folder);
        if (lesson.RecordCommandList is not [.., var last] || lesson.IsIn(folder)) return;
        lesson.TotalTime = last.time;
        EngineLog.Write($"A lesson whose recording was cut short lies in '{lesson.WriteInto(folder)}'.");
    }

    /// <summary>The last line may have broken off.</summary>
    private static List<RecordItem> Read(FileStream left)
    {
        var steps = new List<RecordItem>();
        using var reader = new StreamReader(left, Encoding.UTF8, leaveOpen: true);
        try
        {
            while (reader.ReadLine() is { } line) steps.AddRange((Json.Read<List<RecordItem>>(line) ?? []).OfType<RecordItem>());
        }
        catch (JsonException)
        {
            // What comes before it is whole.
        }

        return steps;
    }

    private bool Write(List<RecordItem> steps)
    {
        lock (gate)
        {
            if (!file.CanWrite) return false;
            var length = file.Length;
            try
            {
                file.Write(Encoding.UTF8.GetBytes(Json.Write(steps) + "\n"));
                file.Flush(flushToDisk: true);
                return true;
            }
            catch (IOException)
            {
                // The disk is full: they wait for the next time.
                file.SetLength(length);
                return false;
            }
        }
    }
}
