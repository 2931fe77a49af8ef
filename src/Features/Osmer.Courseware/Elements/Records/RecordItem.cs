using System.Xml.Serialization;

namespace Osmer.Courseware.PPTPlayer;

/// <summary>One recorded operation on a page's model.</summary>
public sealed class RecordItem
{
    [XmlAttribute]
    public float slideTime { get; set; }

    [XmlAttribute("RecordAction")]
    public RecordAction ra { get; set; }

    [XmlAttribute]
    public string? raParams { get; set; }
}
