/*
 * Loads a language's texts, keyed by ID, and its styles, keyed by StyleName, from two binary files
 * in one folder. The public Read picks the files and passes a row reader and a key selector to the
 * generic Read, which builds each dictionary. The text file is named after the enum member, such
 * as "Language_CN", so renaming a member changes the file that is looked for.
 */
using System.Text;

namespace Osmer.Core.Languages;

/// <summary>The texts and text styles of one language, as they are packaged.</summary>
public sealed record LanguageTables(IReadOnlyDictionary<int, TextData> Texts, IReadOnlyDictionary<string, StyleData> Styles)
{
    public static readonly LanguageTables Empty = new(new Dictionary<int, TextData>(), new Dictionary<string, StyleData>());

    /// <summary>Reads both tables of a language.</summary>
    /// <exception cref="IOException">A file is missing or ends too early.</exception>
    /// <exception cref="FormatException">A file holds something else.</exception>
    public static LanguageTables Read(string folder, Language language) => new(
        Read(Path.Combine(folder, language.ToString()), ReadText, text => text.ID),
        Read(Path.Combine(folder, language == Language.Language_EN ? "STYLE_EN_CONFIG" : "STYLE_CN_CONFIG"), ReadStyle, style => style.StyleName));

    private static Dictionary<TKey, TRow> Read<TKey, TRow>(string file, Func<BinaryReader, TRow> readRow, Func<TRow, TKey> keyOf) where TKey : notnull
    {
        using var reader = new BinaryReader(new MemoryStream(OrdinaryFile.ReadAllBytes(file)), Encoding.UTF8);
        var rows = new Dictionary<TKey, TRow>();
        // The file starts with its row count; zero or less gives an empty table, and bytes after
        // the last row are ignored.
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var row = readRow(reader);
            if (!rows.TryAdd(keyOf(row), row)) throw new FormatException($"'{file}' holds '{keyOf(row)}' twice.");
        }
        return rows;
    }

    private static TextData ReadText(BinaryReader reader) => new(reader.ReadInt32(), reader.ReadString(), reader.ReadString());

    /// <summary>
    /// Arguments are evaluated from left to right, so their order is the byte layout of a row and
    /// must not change alone. Each colour byte is scaled to 0 to 1: 51 becomes 0.2.
    /// </summary>
    private static StyleData ReadStyle(BinaryReader reader) => new(
        reader.ReadString(),
        reader.ReadBoolean(),
        ReadWord<UiType>(reader),
        reader.ReadString(),
        ReadWord<CustomFontStyle>(reader),
        reader.ReadInt32(),
        reader.ReadBoolean(),
        reader.ReadString(),
        reader.ReadBoolean(),
        new Colour(reader.ReadByte() / 255f, reader.ReadByte() / 255f, reader.ReadByte() / 255f, reader.ReadByte() / 255f),
        reader.ReadInt32(),
        reader.ReadInt32(),
        reader.ReadInt32());

    /// <summary>A value by its name, or by its number in digits.</summary>
    private static T ReadWord<T>(BinaryReader reader) where T : struct, Enum
    {
        var word = reader.ReadString();
        // TryParse also accepts numbers without a member, hence IsDefined: for CustomFontStyle "3"
        // gives ALL, while "4" throws. Names must match by case.
        return Enum.TryParse<T>(word, out var value) && Enum.IsDefined(value) ? value : throw new FormatException($"'{word}' is no {typeof(T).Name}.");
    }
}
