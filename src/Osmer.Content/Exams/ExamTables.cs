using Osmer.Content.Acupuncture;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Exams;

/// <summary>The tables of content/exams as their authors wrote them.</summary>
internal sealed record ExamTables(IReadOnlyList<TableRow> Banks, IReadOnlyList<TableRow> Chapters, IReadOnlyList<TableRow> Questions)
{
    public IEnumerable<(string No, Naming Name)> BanksOfPoints => Banks.Where(bank => ChaptersOf(bank).Any(HasPoints)).Select(bank => (bank["bank"], Naming.In(bank, "name")));

    public static string FolderIn(string content) => Path.Combine(content, "exams");

    /// <summary>None for content without exercises.</summary>
    public static ExamTables? Read(string content)
    {
        if (!Directory.Exists(FolderIn(content))) return null;
        var tables = TableFolder.Read(FolderIn(content), "content/exams");
        var read = new ExamTables(Rows("banks"), Rows("papers"), Rows("questions"));
        Check(read.Chapters, "chapter", "bank", read.Banks);
        Check(read.Questions, "id", "chapter", read.Chapters);
        return read;

        IReadOnlyList<TableRow> Rows(string name) =>
            tables.Find(table => table.Name == name)?.Rows ?? throw new ContentException($"content/exams/{name}.csv: this table is missing");
    }

    public static bool HasPoints(TableRow chapter) => chapter["points"].Length > 0;

    public static List<TableRow> PointsOf(TableRow chapter, Chart? chart) => chapter.Read("points", codes => codes.Split(' ').SelectMany(code =>
        chart?.Points.Where(point => code.EndsWith('*') ? point["code"].StartsWith(code[..^1], StringComparison.Ordinal) : point["code"] == code).ToList() is [_, ..] found
            ? found : throw new FormatException($"expected points of content/acupuncture, found \"{code}\"")).ToList());

    public IEnumerable<TableRow> ChaptersOf(TableRow bank) => Chapters.Where(chapter => chapter["bank"] == bank["bank"]);

    private static void Check(IReadOnlyList<TableRow> rows, string key, string owner, IReadOnlyList<TableRow> owners)
    {
        HashSet<string> keys = [];
        foreach (var row in rows)
        {
            if (!int.TryParse(row[key], out _) || !keys.Add(row[key])) throw new ContentException(row.Fault(key, "expected a number that no other row has"));
            if (!owners.Any(known => known[owner] == row[owner])) throw new ContentException(row.Fault(owner, $"expected a {owner} that exists, found \"{row[owner]}\""));
        }
    }
}
