using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>A film on a page.</summary>
public sealed class VideoElement : ElementBaseClass
{
    [XmlAttribute]
    public bool isPlayAudio { get; set; }

    [XmlAttribute]
    public bool isLoop { get; set; }
}
