/*
 * Walks through the text once with a single position: Records takes a line at a time, Record its
 * cells, and Cell or Quoted one value. Each leaves the position behind what it took, where the
 * next one goes on. Line number and line start change only in NewLine, and the places in cells and
 * errors are reckoned from them.
 */
using System.Text;

namespace Osmer.Engine;

/// <summary>Splits CSV text into records: values may be quoted and then hold commas, line breaks and doubled quotes; blank lines and lines that begin with # are skipped,
/// also as spreadsheets save them: with a comma for each column, and in quotes.</summary>
public sealed class CsvText
{
    private readonly string file;
    private readonly string text;
    private int at;
    private int line = 1;
    private int lineStart;

    private CsvText(string file, string text)
    {
        this.file = file;
        this.text = text;
    }

    public static List<List<CsvCell>> Read(string file, string text) => new CsvText(file, text).Records();

    private List<List<CsvCell>> Records()
    {
        if (text.IndexOf('\0') is var nothing and >= 0)
            throw new InvalidDataException($"{file}:{text.AsSpan(0, nothing).Count('\n') + 1}:1: expected text, found a character without a meaning; save the file as UTF-8");
        var records = new List<List<CsvCell>>();
        while (at < text.Length)
        {
            // A raw comment is skipped before its cells are parsed, or an unclosed quote in it, as
            // in #a,"b, would throw.
            if (text[at] == '#' || AtLineEnd())
                SkipLine();
            else if (Record() is var record && !record[0].Text.StartsWith('#') && record.Exists(cell => cell.Text.Length > 0))
                records.Add(record);
        }
        return records;
    }

    private List<CsvCell> Record()
    {
        var cells = new List<CsvCell>();
        while (true)
        {
            // A comma leads to one more cell, so "a," gives two, the second empty. No record is
            // without cells, on which Records relies when it looks at the first.
            cells.Add(Cell());
            if (at < text.Length && text[at] == ',')
            {
                at++;
                continue;
            }
            SkipLine();
            return cells;
        }
    }

    private CsvCell Cell()
    {
        while (at < text.Length && text[at] == ' ') at++;
        // Taken after the leading spaces and before the value, which may run over several lines:
        // an x behind two spaces is at character 3.
        int startLine = line, character = at - lineStart + 1;
        if (at < text.Length && text[at] == '"') return new CsvCell(Quoted(startLine, character), startLine, character);
        var start = at;
        while (at < text.Length && text[at] is not (',' or '\r' or '\n')) at++;
        return new CsvCell(text[start..at].TrimEnd(), startLine, character);
    }

    private string Quoted(int startLine, int character)
    {
        var value = new StringBuilder();
        for (at++; at < text.Length; at++)
        {
            if (text[at] == '"')
            {
                if (at + 1 < text.Length && text[at + 1] == '"')
                {
                    // Steps onto the second quote, which is then appended below: "a""b" gives a"b.
                    at++;
                }
                else
                {
                    at++;
                    while (at < text.Length && text[at] == ' ') at++;
                    if (at < text.Length && text[at] is not (',' or '\r' or '\n'))
                        throw new InvalidDataException($"{file}:{line}:{at - lineStart + 1}: expected a comma after the closing quote; a quote inside a quoted value is written twice");
                    return value.ToString();
                }
            }
            if (text[at] == '\n') NewLine();
            // A CRLF inside quotes becomes a lone line feed.
            if (text[at] != '\r') value.Append(text[at]);
        }
        // Names the place of the opening quote, as the position is at the end of the text by now.
        throw new InvalidDataException($"{file}:{startLine}:{character}: this quoted value has no closing quote");
    }

    private bool AtLineEnd() => text[at] is '\r' or '\n';

    private void SkipLine()
    {
        while (at < text.Length && text[at] != '\n') at++;
        if (at < text.Length)
        {
            NewLine();
            at++;
        }
    }

    /// <summary>
    /// Must be called while the position is still on the line feed, since the next line starts one
    /// behind it.
    /// </summary>
    private void NewLine()
    {
        line++;
        lineStart = at + 1;
    }
}
