using System.Globalization;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>The tables of content/acupuncture as their authors wrote them, and the names that the viewer knows their things by.</summary>
public sealed class Chart
{
    public const string Set = "KWTM_ZhengJiu";

    /// <summary>Ends the name of the twin that stands for a selected line.</summary>
    public const string Lit = "_Cu";

    /// <summary>Parts the code of a point from the number of one of its further balls.</summary>
    private const char BallMark = '.';

    private readonly Dictionary<string, TableRow> byCode = [];
    private readonly HashSet<string> known;

    private Chart(string folder)
    {
        var tables = TableFolder.Read(folder, "content/acupuncture");
        Landmarks = Rows("landmarks");
        Points = Rows("points");
        Lines = Rows("lines");
        Exceptions = Rows("exceptions");
        Muscles = Rows("muscles");
        Measures = Rows("measures");
        Regions = Rows("regions");
        SystemLines = Rows("branches");
        Trains = Rows("trains");
        EarParts = Rows("ear_parts");
        EarPoints = Rows("ear_points");
        Balls = [.. Points.SelectMany(BallsIn)];
        foreach (var point in Balls)
        {
            if (!byCode.TryAdd(point["code"], point)) throw new ContentException(point.Fault("code", "expected a code that no other point has"));
        }

        known = [.. Rows("known").SelectMany(row => row.Read("points", codes => codes.Split(' ').Select(Existing).ToList()))];

        string Existing(string code) => byCode.ContainsKey(code) ? code : throw new FormatException($"there is no point \"{code}\"");

        IReadOnlyList<TableRow> Rows(string name) =>
            tables.Find(table => table.Name == name)?.Rows ?? throw new ContentException($"content/acupuncture/{name}.csv: this table is missing");
    }

    public IReadOnlyList<TableRow> Landmarks { get; }
    public IReadOnlyList<TableRow> Points { get; }

    /// <summary>A row for each ball of a point: first the point itself, then, with codes such as "EX-B2.2", those that share its name and its needle.</summary>
    public IReadOnlyList<TableRow> Balls { get; }

    public IReadOnlyList<TableRow> Lines { get; }

    /// <summary>The points whose needles may end early.</summary>
    public IReadOnlyList<TableRow> Exceptions { get; }

    /// <summary>The muscles below points whose needles pass beside them in this body.</summary>
    public IReadOnlyList<TableRow> Muscles { get; }

    public IReadOnlyList<TableRow> Measures { get; }
    public IReadOnlyList<TableRow> Regions { get; }
    public IReadOnlyList<TableRow> SystemLines { get; }
    public IReadOnlyList<TableRow> Trains { get; }
    public IReadOnlyList<TableRow> EarParts { get; }
    public IReadOnlyList<TableRow> EarPoints { get; }

    /// <summary>The landmarks that are shown on the skin.</summary>
    public IEnumerable<TableRow> Markers => Landmarks.Where(landmark => landmark["title"].Length > 0);

    public static string FolderIn(string content) => Path.Combine(content, "acupuncture");

    /// <summary>None for content without acupuncture.</summary>
    public static Chart? Read(string content) => Directory.Exists(FolderIn(content)) ? new Chart(FolderIn(content)) : null;

    public static string Sphere(TableRow point) => "Qiu_" + point["code"];

    public static string Needle(TableRow point) => "Zhen_" + point["code"];

    public static string Plate(TableRow point) => "Pai_" + point["code"];

    public static string InnerCourse(TableRow line) => "NeiBu_" + line["code"];

    public static string SystemLine(TableRow branch) => $"{branch["type"]}_{branch["line"]}";

    public static string Train(TableRow train) => "LieChe_" + train["id"];

    public static bool IsDeep(TableRow train) => train["id"] == "107";

    public static string Measure(TableRow measure) => "GDFC_" + measure["name"];

    public static string Marker(TableRow landmark) => "BJD_" + landmark["name"];

    public static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number : throw new FormatException($"expected a number, found \"{text}\"");

    /// <summary>It is one of the points that are taught first.</summary>
    public bool IsKnown(TableRow point) => known.Contains(point["code"]);

    public TableRow? FindPoint(string code) => byCode.GetValueOrDefault(code);

    public IEnumerable<TableRow> BallsOf(TableRow point) => Balls.Where(ball => ball["code"].Split(BallMark)[0] == point["code"]);

    public List<TableRow> PointsOf(TableRow line) => [.. Points.Where(point => LettersOf(point["code"]) == line["code"])];

    /// <summary>The branches of a way, each with its names: "ST1-ST3 | ST5 navel".</summary>
    public static List<List<string>> Branches(string way) =>
        [.. way.Split('|').Select(branch => branch.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(Range).ToList())];

    /// <summary>A point with several places has a ball at each; the last side that is given holds for all that follow.</summary>
    private static IEnumerable<TableRow> BallsIn(TableRow point)
    {
        const string Parting = " | ";
        string[] places = point["place"].Split(Parting), sides = point["seen"].Split(Parting);
        foreach (var (i, place) in places.Index())
        {
            var ball = i == 0 ? point : point.Copy();
            if (i > 0) ball["code"] = $"{point["code"]}{BallMark}{i + 1}";
            (ball["place"], ball["seen"]) = (place, sides[Math.Min(i, sides.Length - 1)]);
            yield return ball;
        }
    }

    private static IEnumerable<string> Range(string word)
    {
        // An extra point has a hyphen of its own, as in EX-HN3.
        if (word.Split('-') is not [var first, var last] || LettersOf(first) is var letters && letters == first) return [word];
        int from = (int)Number(first[letters.Length..]), to = (int)Number(last[LettersOf(last).Length..]);
        return to >= from ? Enumerable.Range(from, to - from + 1).Select(number => letters + number) : throw new FormatException($"expected rising numbers, found \"{word}\"");
    }

    private static string LettersOf(string code) => new([.. code.TakeWhile(char.IsLetter)]);
}
