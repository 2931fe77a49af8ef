using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A line or an ellipse that a glowing point traces on a page.</summary>
public sealed class PaintPenElement : ElementBaseClass
{
    /// <summary>"LINE" or "ELLIPSE".</summary>
    [XmlAttribute]
    public string? type { get; set; }
}
