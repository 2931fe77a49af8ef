/*
 * Converts records with XmlSerializer, by way of memory only. Reading answers null for unreadable
 * input, while errors in writing reach the caller.
 */
using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace Osmer.Core.Util;

/// <summary>Turns records into XML texts and back.</summary>
public static class XmlHelper
{
    /// <summary>The record of a text, or nothing when the text can't be read as one.</summary>
    public static T? DeserializeXmlElement<T>(string? xml) where T : class
    {
        if (string.IsNullOrWhiteSpace(xml)) return null;
        try
        {
            // A text with a DTD makes the reader throw, so it ends as null too.
            using var reader = XmlReader.Create(new StringReader(xml), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return new XmlSerializer(typeof(T)).Deserialize(reader) as T;
        }
        catch (Exception error) when (error is InvalidOperationException or XmlException)
        {
            return null;
        }
    }

    public static string SerializerXmlElement<T>(T record, Encoding? encoding = null, bool showDeclaration = false, bool removeDefaultNameSpace = false)
    {
        encoding ??= new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        using var stream = new MemoryStream();
        // The inner using closes the writer before the stream is read; otherwise text still in its
        // buffer would be missing.
        using (var writer = XmlWriter.Create(stream, new XmlWriterSettings { Indent = true, Encoding = encoding, OmitXmlDeclaration = !showDeclaration }))
        {
            // The one empty name keeps the serializer from declaring its usual xsi and xsd
            // prefixes on the root.
            var namespaces = removeDefaultNameSpace ? new XmlSerializerNamespaces([XmlQualifiedName.Empty]) : null;
            new XmlSerializer(typeof(T)).Serialize(writer, record, namespaces);
        }
        var text = encoding.GetString(stream.ToArray());
        // An encoding with a byte order mark puts that mark before the first "<"; the cut drops
        // it.
        return text.StartsWith('<') ? text : text[text.IndexOf('<')..(text.LastIndexOf('>') + 1)];
    }
}
