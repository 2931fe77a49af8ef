namespace Osmer.Module;

/// <summary>One hiding or fading of the selected parts from the bar of an acupuncture scene, as a step for undo.</summary>
/// <param name="ModelnameandStateList">The parts with their states after the step.</param>
/// <param name="UISelectAction">0 has hidden them, 1 has faded them, -1 has taken that back.</param>
/// <param name="buttonIndex">0 for hiding, 1 for fading.</param>
/// <param name="buttonStates">How the parts were before, in the numbers of <paramref name="UISelectAction"/>.</param>
public sealed record BottomMenuModelBackEvent(string ModelnameandStateList, int UISelectAction, int buttonIndex, int buttonStates);
