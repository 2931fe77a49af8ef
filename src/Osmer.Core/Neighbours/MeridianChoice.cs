namespace Osmer.Core;

/// <summary>What is chosen among the meridians over a view without a scene. Lessons of earlier versions have only the first three.</summary>
/// <param name="Lines">The numbers of those that are shown, comma-separated.</param>
/// <param name="Line">The selected one among them.</param>
/// <param name="Point">The sphere of the current acupoint.</param>
/// <param name="LookedAt">That of the point to which a search has taken the body; empty when a reset has put it back.</param>
/// <param name="LayersOff">The buttons of the structures beside the point that were switched off, comma-separated.</param>
/// <param name="HasMeasures">The stretches of the proportional measure are shown.</param>
/// <param name="HasLandmarks">The landmarks are shown.</param>
/// <param name="Marker">The measure or landmark that was tapped.</param>
/// <param name="IsMarkerLast">The bar tells of it, and not of the line or point.</param>
/// <param name="CoveredLine">That of the point, for which the skin over it can be taken away; nothing while a line is selected.</param>
/// <param name="IsUncovered">That skin is away.</param>
/// <param name="Course">What the inner course of the line has taken the place of; nothing while that isn't shown.</param>
public sealed record MeridianChoice(
    string Lines, string? Line, string? Point, string? LookedAt = null, string LayersOff = "", bool HasMeasures = false, bool HasLandmarks = false, string? Marker = null,
    bool IsMarkerLast = false, string? CoveredLine = null, bool IsUncovered = false, CourseChoice? Course = null);
