using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A view of the body that a page works on.</summary>
public sealed class ModelElement : ElementBaseClass
{
    [XmlAttribute]
    public string modelId { get; set; } = "";

    /// <summary>Takes the place of <see cref="modelId"/> unless it is empty.</summary>
    [XmlElement]
    public string NewmodelId { get; set; } = "";
}
