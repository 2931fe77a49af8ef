/*
 * Turns an operation code into a change of the part's select, fade or dye type, then picks the
 * look from what is set. Lit and faded together give the mixed look, either alone gives its own,
 * and a dye shows only when neither is set. The operation overload calls itself and the dye
 * overload, so a type has to be set or cleared before the call that reads it.
 */
namespace Osmer.Viewer.Models;

/// <summary>The display operations by their code: what is set on a part decides which look shows.</summary>
public sealed partial class Model
{
    private bool IsLit => currentSelectType == ModelSelectType.Highlight;

    private bool IsFaded => currentTransType == ModelTransType.Transparent;

    public void ApplyModel(ModelOperaType operation)
    {
        switch (operation)
        {
            case ModelOperaType.CancelHighlight when IsLit:
                // Cleared first, since the nested Transparent call reads IsLit and would otherwise
                // choose the mixed look again.
                currentSelectType = ModelSelectType.None;
                // A hidden part stays hidden.
                if (IsFaded && !IsMeantToShow) FadeUnseen();
                else if (IsFaded) ApplyModel(ModelOperaType.Transparent);
                else ShowDyeOrNormal();
                break;
            case ModelOperaType.CancelTansparent when IsFaded:
                currentTransType = ModelTransType.None;
                if (IsLit) ApplyModel(ModelOperaType.Highlight);
                else ShowDyeOrNormal();
                break;
            case ModelOperaType.CancelDye when currentDyeType != ModelDyeType.None:
                currentDyeType = ModelDyeType.None;
                // BecomeNormal also clears the select and fade types, so a lit or faded part only
                // forgets its dye here.
                if (!IsLit && !IsFaded) BecomeNormal();
                break;
            case ModelOperaType.Display:
                BecomeDisplay();
                break;
            case ModelOperaType.Hide:
                BecomeHide();
                break;
            case >= ModelOperaType.DyeJk and <= ModelOperaType.DyeSd:
                // Carries the distance from DyeJk over to the other enum: two places after it here
                // is two places after it there. Both enums must list the dyes in the same order.
                ApplyModel(operation - ModelOperaType.DyeJk + ModelDyeType.DyeJk);
                break;
            case ModelOperaType.Highlight:
                // Comes before the look, because BecomeDisplay sets current_state_index to -1 and
                // BecomeHight then makes it -3.
                if (!isActive) BecomeDisplay();
                currentSelectType = ModelSelectType.Highlight;
                if (IsFaded) BecomeHightAndTranslucent();
                else BecomeHight();
                break;
            case ModelOperaType.Transparent:
                if (!isActive) BecomeDisplay();
                currentTransType = ModelTransType.Transparent;
                if (IsLit) BecomeHightAndTranslucent();
                else BecomeTranslucent();
                break;
            case ModelOperaType.Normal:
                BecomeNormal();
                break;
            case ModelOperaType.OverCursor:
                BecomeMouseColor();
                break;
            case ModelOperaType.CancelOverCursor:
                // Hovering changed the look alone, so the types still tell which one to bring
                // back.
                RestoreLook();
                BecomeDisplay();
                break;
        }
    }

    /// <summary>Sets the dye; it shows once the part is neither lit nor faded.</summary>
    public void ApplyModel(ModelDyeType dye)
    {
        if (dye is < ModelDyeType.DyeJk or >= ModelDyeType.None) return;
        currentDyeType = dye;
        // The dye waits in currentDyeType: on a part that is only lit, CancelHighlight later
        // brings it out through ShowDyeOrNormal.
        if (IsLit || IsFaded) return;
        switch (dye)
        {
            case ModelDyeType.DyeJk:
                BecomeJKHigh();
                break;
            case ModelDyeType.DyeYd:
                BecomeYDHigh();
                break;
            case ModelDyeType.DyeWd:
                BecomeWDHigh();
                break;
            case ModelDyeType.DyeXt:
                BecomeXTHigh();
                break;
            case ModelDyeType.DyeYc:
                BecomeYCHigh();
                break;
            default:
                BecomeSDHigh();
                break;
        }
    }

    private void ShowDyeOrNormal()
    {
        if (currentDyeType == ModelDyeType.None) BecomeNormal();
        else ApplyModel(currentDyeType);
    }

    private void RestoreLook()
    {
        if (IsFaded && IsLit) BecomeHightAndTranslucent();
        else if (IsFaded) BecomeTranslucent();
        else if (IsLit) BecomeHight();
        else ShowDyeOrNormal();
    }
}
