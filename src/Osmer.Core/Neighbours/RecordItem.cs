using System.Xml.Serialization;

namespace Osmer.Core;

/// <summary>One step of a recorded lesson; texts that a kind of step doesn't need stay away.</summary>
public sealed class RecordItem
{
    [XmlAttribute] public string? id;
    [XmlAttribute("ActionType")] public ActionType type;
    [XmlAttribute] public string? AssetName;
    [XmlAttribute] public string? modelName;
    [XmlAttribute] public string? pos;
    [XmlAttribute] public string? deltaPos;
    [XmlAttribute] public string? larger;
    [XmlAttribute] public string? touchDelta;

    /// <summary>Seconds since the step before.</summary>
    [XmlAttribute] public float deltaTime;

    /// <summary>Seconds since the start of the recording.</summary>
    [XmlAttribute] public float time;

    [XmlAttribute] public string? active;

    // Other readers pass over what follows, and their files don't have it.

    /// <summary>The window's size in pixels from this step on.</summary>
    [XmlAttribute] public string? window;

    /// <summary>"1" when the view with which the lesson goes on was opened just then, so that it has no strokes yet.</summary>
    [XmlAttribute] public string? opened;

    /// <summary>How the body stands after the step.</summary>
    [XmlAttribute] public string? pose;

    /// <summary>What was seen around something that was looked up, to which the body goes from this step on, as a snapshot tells it.</summary>
    [XmlAttribute] public string? found;

    /// <summary>The indexes of colour and width with which a stroke begins.</summary>
    [XmlAttribute] public string? colour;

    [XmlAttribute] public string? width;

    /// <summary>"1" when the 3D pen is meant.</summary>
    [XmlAttribute] public string? onBody;

    /// <summary>All of a stroke on the body that was there when the recording began, also what was hidden then.</summary>
    [XmlAttribute] public string? ribbon;

    /// <summary>The command of a scene that tells more exactly what was done: which kind of tap, or what became of strokes.</summary>
    [XmlAttribute] public string? command;
}
