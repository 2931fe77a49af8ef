namespace Osmer.Viewer.Models;

/// <summary>How a part is shown, for the one that takes its place.</summary>
internal readonly record struct PartAppearance(bool IsShown, bool IsLit, bool IsFaded, bool TakesTaps, int StateIndex)
{
    public static PartAppearance Of(Model part) => new(
        part.IsMeantToShow, part.currentSelectType == ModelSelectType.Highlight, part.currentTransType == ModelTransType.Transparent, part.IsCanCtrlCollider, part.current_state_index);

    /// <summary>The part must stand in its view's table already.</summary>
    public void GiveTo(Model part)
    {
        part.setNormalMat();
        if (IsFaded) part.FadeUnseen();
        if (TakesTaps) part.BecomeEnableCollider();
        else part.BecomeDisanableCollider();
        part.BecomeSingleDisplay();
        if (IsLit) part.ApplyModel(ModelOperaType.Highlight);
        part.current_state_index = StateIndex;
        if (!IsShown) part.HideAlone();
    }
}
