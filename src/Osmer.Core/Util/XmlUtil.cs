/*
 * Creates readers that share one settings object; documents are loaded through such a reader, so
 * they lack the same nodes.
 */
using System.Xml;

namespace Osmer.Core.Util;

/// <summary>Reads the XML of configuration tables without comments, instructions and blanks between elements.</summary>
public static class XmlUtil
{
    private static readonly XmlReaderSettings Settings = new()
    {
        IgnoreComments = true,
        IgnoreProcessingInstructions = true,
        IgnoreWhitespace = true,
    };

    /// <summary>
    /// Hands out the shared object itself: a change to it applies to readers made later.
    /// </summary>
    [Offered]
    public static XmlReaderSettings GetSettings() => Settings;

    public static XmlReader CreateXmlReader(string text) => XmlReader.Create(new StringReader(text), Settings);

    /// <summary>
    /// Malformed text throws XmlException from Load.
    /// </summary>
    public static XmlDocument CreateXmlDocument(string text)
    {
        using var reader = CreateXmlReader(text);
        var document = new XmlDocument();
        document.Load(reader);
        return document;
    }
}
