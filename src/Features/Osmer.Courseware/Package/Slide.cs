/*
 * Holds one page as XmlSerializer reads it from the control file. Elements are kept by kind, while
 * the page's steps stand apart in anis and point to their shapes by shapeId.
 */
using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>One page of a deck: its elements, and its steps in the order in which they play.</summary>
public sealed class Slide
{
    [XmlAttribute("SlideName")]
    public string? slideName { get; set; }

    [XmlAttribute]
    public int pageNum { get; set; }

    [XmlAttribute]
    public float totalTime { get; set; }

    [XmlArray("BackGrounds"), XmlArrayItem("BackGround")]
    public List<BackGroundElement> bgs { get; } = [];

    [XmlArray("Videos"), XmlArrayItem("Video")]
    public List<VideoElement> videos { get; } = [];

    [XmlArray("Audios"), XmlArrayItem("Audio")]
    public List<AudioElement> audios { get; } = [];

    [XmlArray("Qas"), XmlArrayItem("Qa")]
    public List<VqaElement> vqas { get; } = [];

    [XmlArray("Images"), XmlArrayItem("Image")]
    public List<ImageElement> ies { get; } = [];

    [XmlElement("Model")]
    public ModelElement? me { get; set; }

    [XmlArray("PaintPens"), XmlArrayItem("PaintPen")]
    public List<PaintPenElement> ppes { get; } = [];

    /// <summary>
    /// The tag must be spelt exactly so in the control file, or the list stays empty.
    /// </summary>
    [XmlArray("Animtions"), XmlArrayItem("Animation")]
    public List<PPTAnimation> anis { get; } = [];

    /// <summary>
    /// One step with shapeId -1 makes this true for every shape; with steps for 4 and 7 only, shape
    /// 5 gets false. The shape's own aniList is not consulted.
    /// </summary>
    public bool HasStepFor(ElementBaseClass shape) => anis.Exists(step => step.shapeId == PPTAnimation.AllShapes || step.shapeId == shape.shapeId);
}
