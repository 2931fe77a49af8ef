/*
 * Adds three buttons to the common bar: two ask for a tree by a message within the view, and one
 * sends a message to the host. The trees listen for those messages themselves, so the bar holds no
 * reference to them.
 */
namespace Osmer.Special;

/// <summary>The bar beside the skin, which also opens the two trees.</summary>
public sealed class CFDLeftMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : TriggerBarFunction(mv, fid, defaultEventActive, "CFD_L")
{
    /// <summary>
    /// Static because CFDui binds it too; without a message manager the click does nothing.
    /// </summary>
    public static void ShowAbout() => VexaMessageManager.Instance?.SendMessageToRn("Info");

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        CurrentGcomponent.BindButton("position", ShowPosition);
        CurrentGcomponent.BindButton("plan", ShowPlan);
        CurrentGcomponent.BindButton("about", ShowAbout);
    }

    /// <summary>Its brush keeps one look, whatever pen is chosen.</summary>
    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd is not (SceneMessageCMD.ChangeBurshIcon or SceneMessageCMD.ChangeColor)) base.ReceiveMessage(source, cmd, para);
    }

    /// <summary>
    /// CFDAreaFunction takes this command as its OpenedBy and displays itself on true; ShowPlan
    /// reaches CFDSchemeFunction the same way.
    /// </summary>
    public void ShowPosition() => SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OpenPositon, true);

    public void ShowPlan() => SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OpenPlan, true);
}
