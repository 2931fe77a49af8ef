namespace Osmer.Viewer.Models;

/// <summary>Whether a body is still being fitted, and afterwards which panels fit it once more when they come or go.</summary>
internal enum FitState
{
    /// <summary>What opens or closes from now on doesn't move it.</summary>
    Fitted,

    /// <summary>Something that will go was open while it was fitted, and may have hidden panels of its view.</summary>
    FittedBeside,

    /// <summary>Panels stood otherwise than at its first fit, as after a change of the window or a reset, and may come back at any time.</summary>
    FittedWithoutPanels,

    /// <summary>Its parts and panels are still coming, so it is fitted in every frame.</summary>
    Settling,

    /// <summary>The same, and panels that stood there at its first fit are away.</summary>
    SettlingWithoutPanels,
}
