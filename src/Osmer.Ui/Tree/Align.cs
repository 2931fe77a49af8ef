namespace Osmer.Ui;

/// <summary>Where children stand in the room that a component has for them.</summary>
public enum Align
{
    Stretch,
    Start,
    Centre,
    End,

    /// <summary>Along the line only: the first at the start, the last at the end, the room between them.</summary>
    Between,
}
