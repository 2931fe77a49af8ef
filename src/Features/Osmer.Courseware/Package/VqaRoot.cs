using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>The file of a question.</summary>
[XmlRoot("library")]
public sealed class VqaRoot
{
    [XmlElement("Question")]
    public Vqa? vqa { get; set; }
}
