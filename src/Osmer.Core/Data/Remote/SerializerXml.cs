/*
 * Writes and reads records through an XmlSerializer that is built for each call from the record's
 * type and ExtraTypes. Both directions turn an InvalidOperationException into a new one by way of
 * Told, which also logs which direction failed.
 */
using System.Xml;
using System.Xml.Serialization;

namespace Osmer.Core.Data.Remote;

/// <summary>Writes records as XML without a declaration.</summary>
public sealed class SerializerXml : ISerializer
{
    public static readonly SerializerXml Instance = new();

    private readonly XmlWriterSettings _settingsForCompactOutput = new() { OmitXmlDeclaration = true };

    private readonly XmlWriterSettings _settingsForReadableOutput = new()
    {
        OmitXmlDeclaration = true,
        Indent = true,
        IndentChars = "  ",
        NewLineChars = "\r\n",
        NewLineHandling = NewLineHandling.Replace,
    };

    /// <summary>Types that may stand in records whose members are declared as something more general.</summary>
    public static List<Type> ExtraTypes { get; } = [];

    public string Serialize<T>(T obj, bool readableOutput = false)
    {
        try
        {
            var text = new StringWriter();
            using (var writer = XmlWriter.Create(text, readableOutput ? _settingsForReadableOutput : _settingsForCompactOutput))
                Serializer<T>().Serialize(writer, obj);
            // The writer buffers, so the text is complete only after the using block has disposed
            // of it.
            return text.ToString();
        }
        catch (InvalidOperationException error)
        {
            throw Told("Unable to serialize ", error);
        }
    }

    public T? Deserialize<T>(string xml)
    {
        try
        {
            // A text with a document type declaration is refused and ends in the catch below.
            using var reader = XmlReader.Create(new StringReader(xml), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            return (T?)Serializer<T>().Deserialize(reader);
        }
        catch (InvalidOperationException error)
        {
            throw Told("Unable to deserialize", error);
        }
    }

    /// <summary>
    /// The list is copied here, so a type added to ExtraTypes counts from the next call on.
    /// </summary>
    private static XmlSerializer Serializer<T>() => new(typeof(T), [.. ExtraTypes]);

    private static InvalidOperationException Told(string what, Exception error)
    {
        osmer_log.error_log(what);
        // The message holds the whole old error with its stack; the log gets only the short
        // phrase.
        return new InvalidOperationException(error.ToString(), error);
    }
}
