namespace Osmer.Viewer.Relations;

/// <summary>Rules know tabs by their Chinese titles; this finds them for the titles of the English content.</summary>
public static class TabTitles
{
    public const string Introduction = "简介";

    /// <summary>The Chinese title of the same classification; a title that is none stays as it is.</summary>
    public static string InChinese(string title)
    {
        if (MultiLanguageSystem.Instance.CurrentLanguage != Language.Language_EN) return title;
        if (ClassificationTable.Entries.FirstOrDefault(entry => entry.Value.PlainText("res_fy_name") == title).Key is not { } id) return title;
        var rows = DatabaseFiles.Current[PublicData.instance!.dbPath].Run($"select res_fy_name from res_classify where res_fy_id = {id}");
        return rows is [var row, ..] ? row["res_fy_name"] : title;
    }
}
