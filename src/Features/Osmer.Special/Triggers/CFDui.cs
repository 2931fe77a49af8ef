/*
 * Shows either the control page or the page of one point, chosen by what Init is given. BaseAwake
 * builds the switches and binds the buttons, and it has to run before Init, which resets those
 * switches. Switches and buttons call CFDControll directly.
 */
using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The buttons of the trigger points in a view without a scene; its data is the row of the point that is shown, if one is.</summary>
public sealed class CFDui : BasePanel
{
    private TriggerSubmodel? point;

    internal TriggerSwitches Switches { get; private set; } = null!;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        // Null or an object of another type leaves point null, which opens the control page.
        point = obj as TriggerSubmodel;
        Entity.FindDeep("controllUI")!.SetActive(point is null);
        Entity.FindDeep("messageUI")!.SetActive(point is not null);
        NamePoint();
        Switches.ResetButtonStyle();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Entity.AddComponent<WaitsBehindScenes>();
        Switches = new(Entity, CFDControll.instance.Switch);
        Bind("backToSkin", CFDControll.instance.backCFDskin);
        Bind("home", () => UIFunction.instance?.SelectModelBtnClick());
        Bind("project", () => UIFunction.instance?.CFDProjectBtn());
        Bind("about", CFDLeftMenuFunction.ShowAbout);
        MultiLanguageSystem.Instance.AddUpdateListener(NamePoint);
    }

    protected override void BaseOnDestroy()
    {
        base.BaseOnDestroy();
        // Pairs with BaseAwake; otherwise the shared language system would still call NamePoint on
        // a destroyed panel.
        MultiLanguageSystem.Instance.RemoveUpdateListener(NamePoint);
    }

    /// <summary>
    /// Looks the row up on each call, so a language change renames the point; no point or no row
    /// gives an empty text.
    /// </summary>
    private void NamePoint() => Entity.FindDeep("pointName")!.Get<PanelText>()!.Text = point is null ? "" : CFDControll.RowOf(point.trigger_no)?.ch_name ?? "";

    private void Bind(string name, Action click) => Entity.FindDeep(name)!.Get<PanelButton>()!.OnClick.Set(click);
}
