namespace Osmer.Viewer.Models;

/// <summary>What the <see cref="EventCenter"/> tells.</summary>
public enum EventType
{
    IsCut,
    CutToWards,

    /// <summary>The registry drops its cut copies; no argument.</summary>
    InitModel,

    /// <summary>Chooses the cutter of the panel, by its number.</summary>
    CutType,
    AddModel,
    SaveModel,
    SaveTex,
}
