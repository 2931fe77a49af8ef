using System.Xml.Serialization;

namespace Osmer.Courseware.PPTPlayer;

/// <summary>The file of a page's model: how the camera stood at the start, and what was done then.</summary>
public sealed class RecordDoc
{
    [XmlAttribute]
    public string? initCamPos { get; set; }

    [XmlAttribute]
    public string? initCamRot { get; set; }

    [XmlAttribute]
    public string? initCamParentPos { get; set; }

    [XmlAttribute]
    public string? initCamParentRot { get; set; }

    [XmlAttribute]
    public float fieldOfView { get; set; }

    [XmlArray("RecordItems"), XmlArrayItem("RecordItem")]
    public List<RecordItem> ris { get; } = [];
}
