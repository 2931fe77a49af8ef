using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The two switches that hide the chosen muscle, or all others. While one is on, taps choose nothing and the roles have no buttons.</summary>
internal sealed class HideSwitches
{
    private const int NothingChosenText = 3203;

    private readonly ModelMessageFunction owner;
    private readonly AnimationModelView view;
    private readonly UiButton hideChoose;
    private readonly UiButton hideOther;
    private string[] chosen = [];

    public HideSwitches(ModelMessageFunction owner, AnimationModelView view, UiComponent panel)
    {
        (this.owner, this.view) = (owner, view);
        (hideChoose, hideOther) = (panel.Require<UiButton>(nameof(hideChoose)), panel.Require<UiButton>(nameof(hideOther)));
        hideChoose.Visible = hideOther.Visible = view.vevaNoun.sceneType == "MUSCLE_ANIMATION";
        foreach (var button in new[] { hideChoose, hideOther }) button.On(EventKind.Refused).Set(() => Tell.Trouble(NothingChosenText));
        hideChoose.OnChanged.Set(() => Switch(hideOther, BuryKey.num_vexa_rn_menu_veva_yincangxuanzejirou));
        hideOther.OnChanged.Set(() => Switch(hideChoose, BuryKey.num_vexa_rn_menu_veva_yincangqitajirou));
    }

    /// <summary>Tells which roles are hidden by their own buttons.</summary>
    public CanvasAnimEntity? RoleBar
    {
        get;
        set
        {
            field = value;
            LeadTendons();
        }
    }

    public bool IsOn => hideChoose.Selected || hideOther.Selected;

    /// <summary>The chosen muscle, whether the others are hidden instead of it, and whether it is lit, for a tap puts the light out; nothing while neither is hidden.</summary>
    public (string Muscle, bool HidesOthers, bool IsLit)? Kept
    {
        get => IsOn && chosen is [var muscle, ..] ? (muscle, hideOther.Selected, IsLit) : null;
        set
        {
            if (value is not var (muscle, hidesOthers, isLit)) return;
            // No snapshot selects what it hides.
            if (!chosen.Contains(muscle)) owner.SendMessageInModelView(view.Id, SceneMessageCMD.ModelClick, muscle);
            view.SetModelSelected(muscle, true);
            (hideChoose.Selected, hideOther.Selected) = (!hidesOthers, hidesOthers);
            Apply();
            if (!isLit) owner.SendMessageInModelView(view.Id, SceneMessageCMD.CancelSelect);
        }
    }

    private bool IsLit => chosen is [var muscle, ..] && view.GetModelByName(muscle) is { isSeleted: true };

    private IEnumerable<string> Others => view.GetDyeMenuDataList().Where(menu => !IsHiddenByRole(menu)).SelectMany(menu => menu.ModelNameList).Except(chosen);

    public void Choose(string? part)
    {
        var before = chosen.Except(part is null ? [] : [part]).ToList();
        chosen = part is null ? [] : [part];
        hideChoose.Enabled = hideOther.Enabled = part is not null;
        // One of a hidden role was only there for being chosen.
        var hidden = view.GetDyeMenuDataList().Where(IsHiddenByRole).SelectMany(menu => menu.ModelNameList).ToList();
        if (IsOn) view.SetModelsVisible(before, true);
        view.SetModelsVisible(before.Intersect(hidden), false);
        if (IsOn) Apply();
        else LeadTendons();
    }

    public void Release()
    {
        hideChoose.Selected = hideOther.Selected = false;
        Apply();
    }

    private bool IsHiddenByRole(OsmerAnimDyeMenuDefinition menu) =>
        MuscleRole.Of(menu) is { IsOfYoga: false } role && RoleBar?.jrAnimBtnElements[role.Button].layer == JRAnimBtnElement.Hidden;

    private void Switch(UiButton other, BuryKey usage)
    {
        owner.OnMenuClick(usage);
        other.Selected = false;
        Apply();
        if (!IsOn && !IsLit) owner.SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.SingleSelectModelRMUpdate);
    }

    /// <summary>Without any of its muscles a tendon would stand in the air. One that is chosen itself stays as it is.</summary>
    private void LeadTendons()
    {
        foreach (var (tendon, muscles) in view.GetAnimInfoDefinition()?.Tendons ?? [])
            if (!chosen.Contains(tendon)) view.SetModelVisible(tendon, muscles.Exists(muscle => view.GetModelByName(muscle) is { isActive: true }));
    }

    private void Apply()
    {
        view.SetModelsVisible(Others, !hideOther.Selected);
        view.SetModelsVisible(chosen, !hideChoose.Selected);
        LeadTendons();
        owner.SendMessageInModelView(FunctionID.ModelClick, IsOn ? SceneMessageCMD.Model3DAnatomyClickDisable : SceneMessageCMD.Model3DAnatomyClickEnable);
        owner.SendMessageInModelView(FunctionID.MuscleAnimMenu, SceneMessageCMD.SetDyeMenuActive, !IsOn);
    }
}
