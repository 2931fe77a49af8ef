using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A question with its answers.</summary>
public sealed class Vqa
{
    [XmlAttribute]
    public string? id { get; set; }

    [XmlAttribute]
    public string? content { get; set; }

    /// <summary>1 for true or false, any other for a choice.</summary>
    [XmlAttribute]
    public int type { get; set; }

    [XmlAttribute]
    public string? picture { get; set; }

    [XmlElement("Answer")]
    public List<Answer> answers { get; } = [];
}
