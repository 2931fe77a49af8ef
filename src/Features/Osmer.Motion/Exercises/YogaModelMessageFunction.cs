using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The information panel of an exercise: it keeps to the tabs of the animation, and its top bar tells what a tapped muscle does in it.</summary>
public sealed class YogaModelMessageFunction(AnimationModelView view, FunctionID fid, bool defaultEventActive) : ModelMessageFunction(view, fid, defaultEventActive)
{
    /// <summary>The muscle that the message is about.</summary>
    private string? told;

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        foreach (var name in (string[])["audioImg", "audioBtn"]) Panel.MessageInfo1.GetChild<UiObject>(name)?.Visible = false;
        if (view.GetAnimInfoDefinition() is not { } currentAnimData) return;
        topInfo?.RefrashInfo("");
        ShowSceneMenu(currentAnimData.AmNo, currentAnimData.AmChName);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd is SceneMessageCMD.ClickFontBtn or SceneMessageCMD.ChangeInfoFontSize) base.ReceiveMessage(source, cmd, para);
        else if (cmd == SceneMessageCMD.SimpleSelectModelRMUpdate && para is string name) topInfo?.RefrashInfo(Describe(told = name));
    }

    /// <summary>The panel shows no selection, so a reset leaves it as it is.</summary>
    public override void Reset()
    {
    }

    protected override void TakeLanguage()
    {
        base.TakeLanguage();
        if (view.GetAnimInfoDefinition() is not { } record) return;
        topInfo?.RefrashInfo(told is null ? "" : Describe(told));
        ShowSceneMenu(record.AmNo, record.AmChName);
    }

    private string Describe(string part)
    {
        var rows = DBUtils._DBInstance().File.Run($"select jr_description from veva_yoga_description where am_no = {view.Noun} and jr_name = {part}");
        if (rows.Count > 0) return rows.First()["jr_description"];
        var name = PublicTools.GetModelNameWithNoPrefix(part);
        return SubmodelDefined.GetInstance().GetDefByName(name)?.sm_ch_name ?? name;
    }
}
