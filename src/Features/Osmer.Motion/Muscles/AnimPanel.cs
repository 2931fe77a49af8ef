using Osmer.Motion;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The player below a moving muscle: slider, play and pause, the angle, and a button for each role that shows, dyes or hides its muscles.</summary>
public sealed class AnimPanel : Viewer.Ui.BasePanel
{
    private readonly List<RoleButton> roles = [];
    private AnimationModelView anatomyModelView = null!;
    private CanvasAnimEntity canvasAnimEntity = null!;

    /// <summary>A digit for each role: whether its muscles are plain, dyed or hidden.</summary>
    public string Roles
    {
        get => string.Concat(roles.Select(role => role.State()));
        set
        {
            foreach (var (role, digit) in roles.Zip(value))
                if (digit - '0' is var state && state != role.State()) role.Show(state);
        }
    }

    /// <summary>The data are the view, a command and its parameter.</summary>
    public override void Init(object? obj, bool isResume)
    {
        SetCanvasCameraMode(PanelSpace.Camera, -1);
        base.Init(obj, isResume);
        if (isResume || obj is not object?[] { Length: 3 } data || data is not [AnimationModelView view, SceneMessageCMD cmd, var para]) return;
        anatomyModelView = view;
        ReceiveMessage(cmd, para);
    }

    public override void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        switch (cmd, para)
        {
            case (SceneMessageCMD.AnimationProgress, string text):
                var progress = MotionProgress.Parse(text);
                canvasAnimEntity.animslider.Value = progress.Share;
                canvasAnimEntity.SetRangeTextDynamic(progress.Name, progress.Value);
                break;
            case (SceneMessageCMD.AnimationState, bool isPlaying):
                canvasAnimEntity.SetPlayOrPause(!isPlaying);
                break;
            case (SceneMessageCMD.SetDyeMenuActive, bool isActive):
                roles.ForEach(role => role.Button.SetActive(isActive));
                break;
            case (SceneMessageCMD.Reset, _):
                roles.ForEach(role => role.Show(role.Start));
                break;
            case (SceneMessageCMD.Init, bool isSliderForbidden):
                SetUp(isSliderForbidden);
                break;
        }
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        canvasAnimEntity = Entity.AddComponent<CanvasAnimEntity>();
        canvasAnimEntity.BackBtn?.OnClick.Set(() => SceneManagement.instance.RemoveScene());
    }

    private static void OnMenuClick(BuryKey key) => VexaMessageManager.Instance?.SendMessageToRn(key);

    private void SetUp(bool isSliderForbidden)
    {
        var (view, canvas) = (anatomyModelView, canvasAnimEntity);
        canvas.BottomUI?.SetActive(!isSliderForbidden);
        canvas.BackBtn?.Entity.SetActive(!view.Functions.Exists(function => function.Id == FunctionID.TeachSubScene));
        roles.Clear();
        view.GetDyeMenuDataList().ForEach(AddRoleButton);
        PanelRect.Of(Entity).Node.Say(() =>
        {
            if (view.GetAnimInfoDefinition() is { } record) canvas.SetRangeText(record.YunDongGuanJie, record.Range);
        });
        canvas.SetAnimSliderHandler(() => { }, view.AnimPause, Drag);
        canvas.SetPlayPauseHandler(() => view.AnimPlay(canvas.animslider.Value), view.AnimPause);
        canvas.SetPlayOrPause(!view.currentPlayState);
    }

    private void Drag()
    {
        var chosen = canvasAnimEntity.animslider.Value;
        anatomyModelView.AnimPause();
        anatomyModelView.DragAnimProgress(chosen);
    }

    private void AddRoleButton(OsmerAnimDyeMenuDefinition menu)
    {
        if (MuscleRole.Of(menu) is not { } role) return;
        roles.Add(role.IsOfYoga ? BindYoga(canvasAnimEntity.YogaAnimBtnElements[role.Button], menu, role) : Bind(canvasAnimEntity.jrAnimBtnElements[role.Button], menu, role));
        roles[^1].Button.SetActive(true);
    }

    private RoleButton Bind(JRAnimBtnElement button, OsmerAnimDyeMenuDefinition menu, MuscleRole role)
    {
        var start = role == MuscleRole.Antagonist ? JRAnimBtnElement.Hidden : JRAnimBtnElement.Plain;
        Show(start);
        button.Button.OnClick.Set(() =>
        {
            OnMenuClick(role.Usage);
            Show((button.layer + 1) % JRAnimBtnElement.LayerCount);
        });
        return new(button.Entity, start, () => button.layer, Show);

        void Show(int layer) => ChangeJrsColor(button, menu, layer);
    }

    private RoleButton BindYoga(ThemeInitSprite button, OsmerAnimDyeMenuDefinition menu, MuscleRole role)
    {
        button.AddListener(isOn =>
        {
            OnMenuClick(role.Usage);
            Dye(isOn);
        }, true);
        return new(button.Entity, JRAnimBtnElement.Plain, () => button.IsSelect ? JRAnimBtnElement.Dyed : JRAnimBtnElement.Plain, state =>
        {
            button.SetSelectStateOnBtn(state == JRAnimBtnElement.Dyed);
            Dye(button.IsSelect);
        });

        void Dye(bool isOn)
        {
            if (isOn) anatomyModelView.SetModelsDye(menu.ModelNameList, role.Suffix);
            else anatomyModelView.ApplyModels(menu.ModelNameList, ModelOperaType.CancelDye);
        }
    }

    private void ChangeJrsColor(JRAnimBtnElement button, OsmerAnimDyeMenuDefinition menu, int layer)
    {
        var (view, muscles) = (anatomyModelView, menu.ModelNameList);
        button.SetBtnSprite(layer);
        switch (layer)
        {
            case JRAnimBtnElement.Plain:
                view.SetModelsVisible(muscles, true);
                view.ApplyModels(muscles, ModelOperaType.CancelDye);
                break;
            case JRAnimBtnElement.Dyed:
                view.SetModelsDye(muscles, menu.DyeModelMatSuffix);
                break;
            default:
                view.SetModelsVisible(muscles.Except(view.SelectManager.GetCurrentSelectionInformation()?.SelectionModelNameList ?? []), false);
                break;
        }

        view.SendMessageInModelView(view.Id, FunctionID.ModelMessage, SceneMessageCMD.UpdateJrRightMenuState, canvasAnimEntity);
    }
}
