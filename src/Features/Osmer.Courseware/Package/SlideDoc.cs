using System.Text;
using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A deck, as its control file describes it.</summary>
public sealed class SlideDoc
{
    public const string FileName = "ppt_control.xml";

    [XmlAttribute]
    public string? name { get; set; }

    [XmlAttribute]
    public float width { get; set; }

    [XmlAttribute]
    public float height { get; set; }

    [XmlAttribute]
    public string? createTime { get; set; }

    /// <summary>"Guide" for a deck that introduces the viewer.</summary>
    [XmlAttribute]
    public string? mode { get; set; }

    [XmlElement("Slide")]
    public List<Slide> slides { get; } = [];

    /// <summary>The deck in a folder; none when its control file is missing or damaged. Any thread may ask.</summary>
    public static SlideDoc? Read(string folder)
    {
        try
        {
            var deck = XmlHelper.DeserializeXmlElement<SlideDoc>(ReadText(Path.Combine(folder, FileName)));
            // Pages without a size can't be fitted to any screen.
            return deck is { slides: [] } or { width: > 0 and < float.MaxValue, height: > 0 and < float.MaxValue } ? deck : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Teachers write it with any editor, and older ones on Chinese computers don't save in UTF-8.</summary>
    private static string ReadText(string path)
    {
        try
        {
            return OrdinaryFile.ReadAllText(path, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true));
        }
        catch (DecoderFallbackException)
        {
            return OrdinaryFile.ReadAllText(path, CodePagesEncodingProvider.Instance.GetEncoding("GB18030")!);
        }
    }
}
