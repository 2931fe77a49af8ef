using System.ComponentModel;
using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace Osmer.Module;

/// <summary>One recorded lesson, and its file.</summary>
public sealed class RecordDoc
{
    public const string FileEnding = "_RecordList.xml";
    public const string TimeFormat = "yyyy_MM_dd_HH_mm_ss";

    /// <summary>Where the snapshots lie, below the folder of the lessons.</summary>
    public const string ShotFolder = "Data/";

    /// <summary>Of the files with cut parts, which are named after their snapshots.</summary>
    public const string CutsEnding = ".cuts";

    private static readonly XmlSerializer Serializer = new(typeof(RecordDoc));

    [XmlArray("RCS")] public List<RecordItem> RecordCommandList = [];
    [XmlAttribute] public string CreateTime = "";

    /// <summary>Seconds until the last step.</summary>
    [XmlAttribute] public float TotalTime;

    /// <summary>Seconds for which the outcome of the last step was still looked at.</summary>
    [XmlAttribute, DefaultValue(0f)] public float Rest;

    /// <summary>The name that the user gave it; else it goes by its view's.</summary>
    [XmlAttribute, DefaultValue("")] public string Title = "";

    /// <summary>Nothing when the file is missing or holds no lesson.</summary>
    public static RecordDoc? Read(string path)
    {
        try
        {
            using var file = OrdinaryFile.OpenRead(path);
            using var reader = XmlReader.Create(file);
            var lesson = Serializer.Deserialize(reader) as RecordDoc;
            // Other programs can write steps that are nothing.
            lesson?.RecordCommandList.RemoveAll(step => step is null);
            return lesson;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidOperationException or XmlException)
        {
            EngineLog.Warn($"The lesson '{path}' can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Writes it under a name that comes after those of all lessons recorded here, and tells its path.</summary>
    public string WriteInto(string folder)
    {
        using var turn = SafeFile.TakeTurn(folder + "Lessons");
        // Lists go by the names, and the clock may have been set back.
        var last = LessonsIn(folder)
            .Select(file => Path.GetFileName(file)[..^FileEnding.Length])
            .Where(name => TimeIn(name) < DateTime.MaxValue.Date)
            .Max(StringComparer.Ordinal);
        var name = string.CompareOrdinal(last, CreateTime) < 0 ? CreateTime : TimeIn(last!)!.Value.AddSeconds(1).ToString(TimeFormat, CultureInfo.InvariantCulture);
        while (File.Exists(folder + name + FileEnding)) name += "_2";
        var path = folder + name + FileEnding;
        Write(path);
        return path;
    }

    /// <summary>Gives the lesson in this file another name.</summary>
    /// <exception cref="IOException">Another window has deleted it, or it can't be written.</exception>
    public void Rename(string title, string path)
    {
        if (!File.Exists(path)) throw new FileNotFoundException("The lesson has been deleted.", path);
        var before = Title;
        Title = title;
        try
        {
            Write(path);
        }
        catch
        {
            Title = before;
            throw;
        }
    }

    /// <summary>Deletes a lesson with those of its snapshots and cuts that no other lesson shows: one may be its copy, or may have come from elsewhere.</summary>
    public static void Delete(string path)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path)) + "/";
        var shots = folder + ShotFolder;
        // A lesson from elsewhere may name anything, and the folder of the snapshots may be a link to one that holds other files too.
        var isLinked = OrdinaryFile.IsBehindLink(folder, shots + "any");
        List<string> names =
        [
            .. (Read(path)?.RecordCommandList ?? []).Where(step => step.type != ActionType.PlayAudio && (!isLinked || ShotOf(step, folder)?.mkdata is not null))
                .Select(step => Path.GetFileName(step.AssetName) ?? "").Where(name => File.Exists(shots + name)),
        ];
        List<string?> others = [.. LessonsIn(folder).Where(file => Path.GetFullPath(file) != Path.GetFullPath(path)).Select(TextOf)];
        names.RemoveAll(IsShown);
        // Cuts and boards are named by the snapshots.
        if (names.Count > 0) others.AddRange(Directory.GetFiles(shots).Where(file => !Path.HasExtension(file) && !names.Contains(Path.GetFileName(file))).Select(TextOf));
        File.Delete(path);
        foreach (var name in names.SelectMany(name => new[] { name, name + CutsEnding }).Where(name => !IsShown(name))) File.Delete(shots + name);

        // One that can't be read may show any of them.
        bool IsShown(string name) => others.Exists(text => text?.Contains(name, StringComparison.Ordinal) != false);
    }

    private static string? TextOf(string file)
    {
        try { return OrdinaryFile.ReadAllText(file); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return null; }
    }

    private static bool HasFiles(RecordItem step, string folder) => step.type is not (ActionType.ShotItem or ActionType.ChangeLayer) || step.AssetName is null
        || (ShotOf(step, folder) is { } shot && (shot.cuts is not { } cuts || File.Exists(folder + ShotFolder + Path.GetFileName(cuts))));

    private static string[] LessonsIn(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + FileEnding) : [];

    private static DateTime? TimeIn(string name) =>
        DateTime.TryParseExact(name.AsSpan(0, Math.Min(name.Length, TimeFormat.Length)), TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;

    private void Write(string path) => SafeFile.Write(path, file =>
    {
        using var writer = XmlWriter.Create(file.BaseStream, new XmlWriterSettings { Indent = true, Encoding = Encoding.UTF8 });
        Serializer.Serialize(writer, this, new XmlSerializerNamespaces([XmlQualifiedName.Empty]));
    }, mustLast: true);

    /// <summary>Every snapshot that it names can be read, and the cuts in it are there. One that names none plays over whatever is open.</summary>
    public bool IsWhole(string folder) => RecordCommandList.TrueForAll(step => HasFiles(step, folder));

    /// <summary>Leaves out what follows a snapshot that isn't whole: it would be played over something else.</summary>
    public void EndBeforeMissingFiles(string folder)
    {
        if (RecordCommandList.FindIndex(step => !HasFiles(step, folder)) is var end and >= 0) RecordCommandList.RemoveRange(end, RecordCommandList.Count - end);
    }

    /// <summary>Whether a lesson there begins with the same snapshot, which no other recording has.</summary>
    public bool IsIn(string folder) =>
        RecordCommandList.Find(step => step.type == ActionType.ShotItem)?.AssetName is { } first && LessonsIn(folder).Any(path => TextOf(path)?.Contains(first, StringComparison.Ordinal) == true);

    /// <summary>How the lesson begins, and in which view.</summary>
    public ShotItem? FirstShot(string folder) => ShotOf(RecordCommandList.Find(step => step.type == ActionType.ShotItem), folder);

    /// <summary>The snapshot that a step names; nothing when it can't be read.</summary>
    public static ShotItem? ShotOf(RecordItem? step, string folder)
    {
        if (step?.AssetName is not { } name) return null;
        try
        {
            return CopyBookMark.Instance.GetPPTLocalData(folder + ShotFolder + Path.GetFileName(name));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Newtonsoft.Json.JsonException)
        {
            EngineLog.Warn($"The snapshot '{name}' can't be read: {error.Message}");
            return null;
        }
    }
}
