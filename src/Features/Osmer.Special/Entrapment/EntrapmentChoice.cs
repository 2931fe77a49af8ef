namespace Osmer.Special;

/// <summary>Where somebody is in the view of trapped nerves.</summary>
/// <param name="Nerve">Its number; nothing while none is chosen.</param>
/// <param name="Point">That of the point where it is trapped.</param>
/// <param name="Page">How far he has gone.</param>
/// <param name="Muscles">The muscles of the nerve that are shown, comma-separated.</param>
/// <param name="PointMuscles">Those at the point.</param>
/// <param name="HasSkin">The skin is shown.</param>
/// <param name="HasAllMuscles">All muscles of the view are shown.</param>
/// <param name="Meridians">What is chosen among those beside the nerves; nothing while they are away.</param>
/// <param name="Bar">What is open in the bar below; nothing in lessons of earlier versions.</param>
/// <param name="IsFolded">Somebody has folded the menu of the page in a wide window.</param>
internal sealed record EntrapmentChoice(
    string? Nerve, string? Point, EntrapmentPage Page, string Muscles, string PointMuscles, bool HasSkin, bool HasAllMuscles, MeridianChoice? Meridians = null, BarChoice? Bar = null,
    bool IsFolded = false);
