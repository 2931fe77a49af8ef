using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>Recorded strokes on a page.</summary>
public sealed class PaintPenElement : ElementBaseClass
{
    [XmlAttribute]
    public string? type { get; set; }
}
