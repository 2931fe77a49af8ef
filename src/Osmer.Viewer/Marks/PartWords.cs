using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>The name and the description that a label gets from its part.</summary>
public readonly record struct PartWords(string Name, string Description)
{
    /// <summary>In the language of the viewer; empty for a part that has none.</summary>
    public static PartWords Of(string part) => Read(DBUtils._DBInstance().File, part);

    /// <summary>Tells a label's words in the language of the viewer, as far as they came from its part; what a user wrote stays.</summary>
    public PartWords InOwnLanguage(string part)
    {
        var (now, chinese) = (Of(part), PublicData.instance?.dbPath ?? "");
        foreach (var path in new[] { chinese, ContentDatabases.EnglishTwin(chinese) })
        {
            var known = Read(DatabaseFiles.Current[path], part);
            if (Name.Length > 0 && Name == known.Name) return now with { Description = Description == known.Description ? now.Description : Description };
            if (Description.Length > 0 && Description == known.Description) return now with { Name = Name };
        }

        return this;
    }

    /// <summary>Without markup: the user edits a description as it stands, and the host shows it so.</summary>
    private static PartWords Read(DatabaseFile file, string part) =>
        file.Run($"select sm_ch_name, sm_description from veva_submodel where sm_name = {part}") is [var row, ..]
            ? new(row["sm_ch_name"], string.Concat(TextMarkup.Read(row["sm_description"], UIManager.Ui.Theme).Select(span => span.Text)))
            : new("", "");
}
