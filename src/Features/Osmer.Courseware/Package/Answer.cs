using System.Xml.Serialization;

namespace Osmer.Courseware;

/// <summary>One answer to a question.</summary>
public sealed class Answer
{
    [XmlAttribute]
    public string? content { get; set; }

    [XmlAttribute]
    public string? picture { get; set; }

    /// <summary>Exactly "True" for a right one.</summary>
    [XmlAttribute]
    public string? isAnswer { get; set; }

    public bool IsRight => isAnswer == "True";
}
