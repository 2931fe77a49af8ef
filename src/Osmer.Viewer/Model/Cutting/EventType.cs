namespace Osmer.Viewer.Models;

/// <summary>What the <see cref="EventCenter"/> tells.</summary>
public enum EventType
{
    /// <summary>A cut has ended, with the objects of its pieces (<c>Entity[]</c>). The cut panel's function raises it, for whoever works with pieces.</summary>
    IsCut,
    CutToWards,

    /// <summary>The registry drops its cut copies; no argument.</summary>
    InitModel,

    /// <summary>Chooses the cutter of the panel, by its number.</summary>
    CutType,

    /// <summary>While a line for several parts is drawn, whoever raises this adds the object of one more part to the cut.</summary>
    AddModel,
    SaveModel,

    /// <summary>Whoever raises this sees a picture for cut faces on a box beside the body; the cut panel hears it.</summary>
    SaveTex,
}
