/*
 * Reads by one query, from the Chinese and the English database, which numbers get a card and the
 * view and name for each. The Chinese database decides which cards are made; the English one only
 * adds names, so it must hold each number drawn, or the lookup throws. CardPainter draws each
 * card, which is saved as a JPEG named after its number.
 */
using Microsoft.Data.Sqlite;
using Osmer.Engine;

namespace Osmer.Content.Cards;

/// <summary>Writes a card for each view that has a picture for it, and for each other number that a relation leads to such a view.</summary>
internal static class CardFiles
{
    /// <summary>
    /// The second half adds numbers known only from relations: if 7 has no row of its own but a
    /// relation to 3, card 7 gets the view and name of 3.
    /// </summary>
    private const string Query = """
        select nounNo, nounNo, nounName from veva_noun where is_delete = 'n'
        union all
        select card.nounNo, view.nounNo, view.nounName from veva_noun_relation card
            join veva_noun view on view.nounNo = card.relationNo
            where card.is_delete = 'n' and card.nounNo not in (select nounNo from veva_noun)
        """;

    public static List<string> Write(string chineseDatabase, string englishDatabase, string pictures, string folder)
    {
        var english = Read(englishDatabase);
        // File.Exists is false for null, so a view without a usable path drops out here and Draw
        // gets a real one.
        var cards = Read(chineseDatabase).Where(card => File.Exists(PictureOf(card.Value.View))).ToList();
        SafeFile.MakeFolder(folder);
        return [.. SideBySide.Select(cards, card =>
        {
            var file = Path.Combine(folder, card.Key + ".jpg");
            SafeFile.Write(file, CardPainter.Draw(card.Key, card.Value.Name, english[card.Key].Name, PictureOf(card.Value.View)!));
            return file;
        })];

        string? PictureOf(string view) => OrdinaryFile.Within(pictures, view + ".webp");
    }

    private static SqliteDataReader Ask(SqliteCommand command)
    {
        // SQLITE_ERROR is what a missing table or column gives; other failures pass through
        // unchanged.
        try { return command.ExecuteReader(); }
        catch (SqliteException error) when (error.SqliteErrorCode == SQLitePCL.raw.SQLITE_ERROR)
        {
            throw new ContentException($"content/tables: the cards can't be made: {error.Message}");
        }
    }

    private static Dictionary<string, (string View, string Name)> Read(string database)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        connection.Open();
        using var command = new SqliteCommand(Query, connection);
        using var rows = Ask(command);
        Dictionary<string, (string, string)> cards = [];
        while (rows.Read()) cards[rows.GetString(0)] = (rows.GetString(1), rows.GetString(2));
        return cards;
    }
}
