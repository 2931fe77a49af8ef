using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>Something on a page: its file, its times, and its place in design pixels from the top left.</summary>
public class ElementBaseClass : IComparable
{
    /// <summary>Design pixels; far beyond any page.</summary>
    private const float Furthest = 100_000;

    /// <summary>It has ended for this visit of its page.</summary>
    [XmlIgnore]
    public bool isEnd { get; set; }

    /// <summary>Steps address the element by this.</summary>
    [XmlAttribute]
    public int shapeId { get; set; }

    [XmlArray("Animtions"), XmlArrayItem("Animation")]
    public List<PPTAnimation> aniList { get; } = [];

    [XmlAttribute]
    public int id { get; set; }

    [XmlAttribute]
    public float appearTime { get; set; }

    [XmlAttribute]
    public float endTime { get; set; }

    [XmlAttribute("Filename")]
    public string? fileName { get; set; }

    [XmlAttribute]
    public float x { get; set => field = Sound(value); }

    [XmlAttribute]
    public float y { get; set => field = Sound(value); }

    [XmlAttribute]
    public float w { get; set => field = Math.Max(Sound(value), 0); }

    [XmlAttribute]
    public float h { get; set => field = Math.Max(Sound(value), 0); }

    public int CompareTo(object? obj) => obj is ElementBaseClass other ? appearTime.CompareTo(other.appearTime) : 1;

    /// <summary>Decks are foreign, and "NaN" and "INF" read as numbers.</summary>
    private static float Sound(float length) => float.IsFinite(length) ? Math.Clamp(length, -Furthest, Furthest) : 0;
}
