/*
 * Turns a page's recorded ink into XML and back. PPTDrawLineController writes its records when
 * they are saved and reads them again when a page opens for replay. Write compares each record
 * with its predecessor to drop repeated switches, and Read rebuilds them from the record restored
 * just before, so entries must stay in order and both directions must change together.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>The file of the strokes of one page. An entry leaves out the switches that the one before it has alike, unless that one erased.</summary>
public static class DrawLineDoc
{
    public const string FileName = "DrawLine.rec";

    /// <summary>An earlier file stays beside the new one, with the time before its name.</summary>
    public static void Write(string path, IReadOnlyList<DrawLineRecordItem> recordDrawLines)
    {
        // After an erasing, as for the first entry, there is no predecessor, so all four switches
        // are written out.
        var entries = recordDrawLines.Select((item, index) => Entry(item, index > 0 && !recordDrawLines[index - 1].isClear ? recordDrawLines[index - 1] : null));
        var text = $"{new XDeclaration("1.0", "utf-8", null)}\n{new XElement(nameof(DrawLineDoc), new XElement("DLS", entries))}";
        var stamp = ViewerContext.Current.World.Clock.Now.ToString("yyyy_MM_dd_HH_mm_ss", CultureInfo.InvariantCulture);
        // Copying comes before writing: if it throws, the old file is untouched and savePoints
        // keeps its records.
        if (File.Exists(path)) File.Copy(path, Path.Combine(Path.GetDirectoryName(path)!, $"{stamp}_{FileName}"));
        SafeFile.Write(path, text);
    }

    /// <summary>The entries, whole again, as far as they can be read.</summary>
    public static List<DrawLineRecordItem> Read(string path)
    {
        List<DrawLineRecordItem> items = [];
        if (!File.Exists(path)) return items;
        try
        {
            using var file = OrdinaryFile.OpenRead(path);
            // Items are added one by one, so a bad entry ends the reading but those before it are
            // still returned.
            foreach (var entry in XmlTree.Read(file).Descendants("DL")) items.Add(Item(entry, items.LastOrDefault()));
        }
        catch (Exception error) when (error is XmlException or FormatException or IOException or UnauthorizedAccessException)
        {
            osmer_log.osmer_write_log($"'{path}' can't be read: {error.Message}");
        }

        return items;
    }

    private static XElement Entry(DrawLineRecordItem item, DrawLineRecordItem? before)
    {
        return new XElement(
            "DL",
            new XAttribute("t", item.t),
            item.pos is null ? null : new XAttribute("pos", item.pos),
            Switch("nl", item.nl, before?.nl),
            Switch("pl", item.pl, before?.pl),
            Switch("isnew", item.isnew, before?.isnew),
            Switch("isClear", item.isClear, before?.isClear));

        // A null wasOn equals neither true nor false, which forces the attribute out. Three points
        // with isnew true, false, false write it for the first two only.
        static XAttribute? Switch(string name, bool isOn, bool? wasOn) => isOn == wasOn ? null : new XAttribute(name, isOn);
    }

    private static DrawLineRecordItem Item(XElement entry, DrawLineRecordItem? before)
    {
        var time = (float?)entry.Attribute("t") ?? throw new FormatException("An entry has no time.");
        // A missing isClear means false and is not inherited, since Entry omits it only after an
        // entry that didn't erase.
        return new DrawLineRecordItem(
            time, (string?)entry.Attribute("pos"), Switch("nl", before?.nl), Switch("pl", before?.pl), Switch("isnew", before?.isnew),
            Switch("isClear", false));

        bool Switch(string name, bool? wasOn) => (bool?)entry.Attribute(name) ?? wasOn ?? false;
    }
}
