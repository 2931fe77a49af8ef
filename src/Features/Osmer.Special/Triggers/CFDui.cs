using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The buttons of the trigger points in a view without a scene; its data is the row of the point that is shown, if one is.</summary>
public sealed class CFDui : BasePanel
{
    private TriggerSwitches switches = null!;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        var point = obj as TriggerSubmodel;
        Entity.FindDeep("controllUI")!.SetActive(point is null);
        Entity.FindDeep("messageUI")!.SetActive(point is not null);
        Entity.FindDeep("pointName")!.Get<PanelText>()!.Text = point?.ch_name ?? "";
        switches.ResetButtonStyle();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        switches = new(Entity, CFDControll.instance.Switch);
        Bind("backToSkin", CFDControll.instance.backCFDskin);
        Bind("home", () => UIFunction.instance?.SelectModelBtnClick());
        Bind("project", () => UIFunction.instance?.CFDProjectBtn());
        Bind("about", CFDLeftMenuFunction.ShowAbout);
    }

    private void Bind(string name, Action click) => Entity.FindDeep(name)!.Get<PanelButton>()!.OnClick.Set(click);
}
