using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A question on a page.</summary>
public sealed class VqaElement : ElementBaseClass
{
    [XmlIgnore]
    public int type { get; set; } = 1;

    /// <summary>Only questions of the style "default" are shown.</summary>
    [XmlElement]
    public string style { get; set; } = "default";

    [XmlElement]
    public Vqa? vqa { get; set; }
}
