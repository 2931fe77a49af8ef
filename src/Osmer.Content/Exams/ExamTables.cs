/*
 * Loads the tables banks, papers and questions from content/exams, checks them against each other,
 * and answers lookups on them. Read stops at the first missing table, then gathers all faults it
 * finds and throws them together. It checks columns first and cells only when no column is
 * missing. Keys and owners are checked in every table that has them, while texts and answer
 * letters are checked only in questions that IsWritten picks out by their empty ask cell.
 */
using Osmer.Content.Acupuncture;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Exams;

/// <summary>The tables of content/exams as their authors wrote them.</summary>
internal sealed record ExamTables(IReadOnlyList<TableRow> Banks, IReadOnlyList<TableRow> Chapters, IReadOnlyList<TableRow> Questions)
{
    private static readonly string[] KeyColumns = ["id", "chapter"], Options = ["a", "b", "c", "d"];

    /// <summary>
    /// Holds title, a, b, c and d, each followed by its English column, and then correct: eleven
    /// names. Static fields are set in the order of the text, so Options has to stay above this
    /// one.
    /// </summary>
    private static readonly string[] WrittenColumns = [.. Options.Prepend("title").SelectMany(column => new[] { column, column + TableColumn.English }), "correct"];

    public IEnumerable<(string No, Naming Name)> BanksOfPoints => Banks.Where(bank => ChaptersOf(bank).Any(HasPoints)).Select(bank => (bank["bank"], Naming.In(bank, "name")));

    public static string FolderIn(string content) => Path.Combine(content, "exams");

    /// <summary>None for content without exercises.</summary>
    public static ExamTables? Read(string content)
    {
        // A missing folder is allowed and gives null, but a folder that lacks one of the three
        // tables is an error.
        if (!Directory.Exists(FolderIn(content))) return null;
        var tables = TableFolder.Read(FolderIn(content), "content/exams");
        var (banks, papers, questions) = (Find("banks"), Find("papers"), Find("questions"));
        List<TableRow> written = [.. questions.Rows.Where(IsWritten)];
        List<string> faults =
        [
            .. banks.MissingColumns(["bank", "name"]),
            .. papers.MissingColumns(["chapter", "bank", "name", "points"]),
            .. questions.MissingColumns(written.Count > 0 ? [.. KeyColumns, .. WrittenColumns] : KeyColumns),
        ];
        // A column that is missing makes all its cells wrong.
        if (faults.Count == 0)
        {
            faults.AddRange(FaultsOf(papers.Rows, "chapter", "bank", banks.Rows));
            faults.AddRange(FaultsOf(questions.Rows, "id", "chapter", papers.Rows));
            faults.AddRange(written.SelectMany(FaultsOf));
        }

        return faults.Count == 0 ? new ExamTables(banks.Rows, papers.Rows, questions.Rows) : throw new ContentException(faults);

        Table Find(string name) => tables.Find(table => table.Name == name) ?? throw new ContentException($"content/exams/{name}.csv: this table is missing");
    }

    /// <summary>The author has written the question out, and the builder looks up nothing.</summary>
    public static bool IsWritten(TableRow question) => question["ask"].Length == 0;

    public static bool HasPoints(TableRow chapter) => chapter["points"].Length > 0;

    /// <summary>
    /// A code with a star at its end takes all points whose code begins with the rest, others need
    /// an exact match: "X1*" finds X1, X10 and X12, "X1" just X1. A code that finds nothing throws,
    /// and so does any code when chart is null, as the list pattern doesn't match null.
    /// </summary>
    public static List<TableRow> PointsOf(TableRow chapter, Chart? chart) => chapter.Read("points", codes => codes.Split(' ').SelectMany(code =>
        chart?.Points.Where(point => code.EndsWith('*') ? point["code"].StartsWith(code[..^1], StringComparison.Ordinal) : point["code"] == code).ToList() is [_, ..] found
            ? found : throw new FormatException($"expected points of content/acupuncture, found \"{code}\"")).ToList());

    public IEnumerable<TableRow> ChaptersOf(TableRow bank) => Chapters.Where(chapter => chapter["bank"] == bank["bank"]);

    private static IEnumerable<string> FaultsOf(IReadOnlyList<TableRow> rows, string key, string owner, IReadOnlyList<TableRow> owners)
    {
        HashSet<string> keys = [];
        foreach (var row in rows)
        {
            // The number test comes first, so text that is no number isn't kept as a key. Of two
            // rows with key 7 the second gets the fault, because Add is false only once the key is
            // there.
            if (!int.TryParse(row[key], out _) || !keys.Add(row[key])) yield return row.Fault(key, "expected a number that no other row has");
            if (!owners.Any(known => known[owner] == row[owner])) yield return row.Fault(owner, $"expected a {owner} that exists, found \"{row[owner]}\"");
        }
    }

    /// <summary>What nobody could read, or answer rightly, in a question that its author has written out.</summary>
    private static IEnumerable<string> FaultsOf(TableRow question)
    {
        if (question["title"].Length == 0) yield return question.Fault("title", "expected a question, found nothing");
        foreach (var column in Options.Prepend("title"))
        {
            if (question[column].Length > 0 && question[column + TableColumn.English].Length == 0)
                yield return question.Fault(column + TableColumn.English, $"expected the English text for \"{question[column]}\", found nothing");
        }

        var right = question["correct"];
        // "AC" passes; "E" and "a" fail, as OptionOf turns them into "e" and "", which are no
        // options. This branch also refuses '\0', so in the next one that character can only mean
        // that no letter with an empty option was found.
        if (right.Length == 0 || right.Any(letter => !Options.Contains(OptionOf(letter))))
            yield return question.Fault("correct", $"expected some of the letters A to D, found \"{right}\"");
        else if (right.FirstOrDefault(letter => question[OptionOf(letter)].Length == 0) is var empty and not '\0')
            yield return question.Fault("correct", $"expected the letters of options that have a text, found \"{empty}\"");

        static string OptionOf(char letter) => char.IsAsciiLetterUpper(letter) ? $"{char.ToLowerInvariant(letter)}" : "";
    }
}
