using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>One step of a page.</summary>
public sealed class PPTAnimation : IComparable
{
    /// <summary>The shape of a step that shows all shapes of its page.</summary>
    public const int AllShapes = -1;

    [XmlAttribute]
    public int id { get; set; }

    [XmlAttribute]
    public int shapeId { get; set; }

    [XmlAttribute]
    public PPTAction action { get; set; }

    [XmlAttribute]
    public PPTActionType type { get; set; }

    /// <summary>Seconds since the page was entered, not since the step before.</summary>
    [XmlAttribute]
    public float waittime { get; set; }

    [XmlAttribute]
    public float playfrom { get; set; }

    [XmlAttribute]
    public PPTCall call { get; set; }

    /// <summary>The page's time at which the step was tried last.</summary>
    [XmlAttribute]
    public float slideTime { get; set; }

    [XmlAttribute]
    public AnimationType mode { get; set; }

    /// <summary>Seconds that the effect takes; may be not a number.</summary>
    [XmlAttribute]
    public float modetime { get; set; }

    [XmlAttribute]
    public DirectionType direction { get; set; }

    public int CompareTo(object? obj) => obj is PPTAnimation other ? id.CompareTo(other.id) : 1;
}
