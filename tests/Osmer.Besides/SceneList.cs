/*
 * Turns the sections of a text file into scenes. Read asks the database of each version for its
 * views, keeps those that both have, and puts the lines that open a view before its steps. A head
 * with = gives steps to the views that fit its patterns, + adds a named state of one view, and -
 * makes a scene of its own that is checked against neither database and gets no opening lines.
 */
using System.IO.Enumeration;
using Microsoft.Data.Sqlite;

namespace Osmer.Besides;

/// <summary>Reads from states.txt, which tells its own form, how to photograph the views that two versions have.</summary>
internal sealed class SceneList(string file, string before, string today)
{
    /// <summary>They open nothing to look at.</summary>
    private static readonly string[] Tools = ["AAAAAA", "XIAOREN", "FBXTOOL", "JIANCHA"];

    /// <param name="wanted">Numbers or patterns of views; all without any.</param>
    public List<Scene> Read(IReadOnlyList<string> wanted)
    {
        var views = ViewsOf(today).Intersect(ViewsOf(before)).Except(Tools).ToList();
        var sections = ReadSections();
        var plain = sections.FindAll(section => section.Head[0] == "=");
        // The first = section that fits a view wins, so narrow patterns must stand above broad
        // ones, and each view needs one that fits.
        List<Scene> scenes =
        [
            .. views.Select(view => new Scene(view, view, [.. Opening(view), .. plain.Find(section => section.Head[1..].Any(pattern => Fits(pattern, view))).Steps])),
            .. sections.Where(section => section.Head[0] == "+" && views.Contains(section.Head[1]))
                .Select(section => new Scene(section.Head[1], $"{section.Head[1]}-{section.Head[2]}", [.. Opening(section.Head[1]), .. section.Steps])),
            .. sections.Where(section => section.Head[0] == "-").Select(section => new Scene(section.Head[1], section.Head[1], section.Steps)),
        ];
        // Patterns are held against the view, not the picture name, so asking for a view brings
        // its + states too.
        return wanted.Count == 0 ? scenes : scenes.FindAll(scene => wanted.Any(pattern => Fits(pattern, scene.View)));
    }

    private static bool Fits(string pattern, string name) => FileSystemName.MatchesSimpleExpression(pattern, name);

    private static string[] Opening(string view) => [$"send changeSubmodel {view}", "expect title 60", "ready"];

    private static List<string> ViewsOf(string root)
    {
        using var database = new SqliteConnection($"Data Source={root}/build/packaged/db/content_en.db;Mode=ReadOnly;Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = "select nounNo from veva_noun";
        using var rows = command.ExecuteReader();
        var found = new List<string>();
        while (rows.Read()) found.Add(rows.GetString(0));
        return found;
    }

    private List<(string[] Head, List<string> Steps)> ReadSections()
    {
        var sections = new List<(string[] Head, List<string> Steps)>();
        foreach (var line in File.ReadLines(file).Select(line => line.Trim()).Where(line => line.Length > 0 && line[0] != '#'))
        {
            // The first character alone decides, so no step may begin with one of these signs. The
            // first line that counts must be a head, as a step joins the section added last.
            if (line[0] is '=' or '+' or '-') sections.Add((line.Split(' '), []));
            else sections[^1].Steps.Add(line);
        }

        return sections;
    }
}
