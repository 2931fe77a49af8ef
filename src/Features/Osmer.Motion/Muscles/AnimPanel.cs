/*
 * Turns commands about an animation into changes of the slider, the play buttons and the role
 * buttons, and hands the user's input back to the model view. Init keeps the view and passes its
 * command to ReceiveMessage, where the Init command leads to SetUp and fills the list of roles. A
 * RoleButton holds delegates that read a state, mark it, or apply it to the muscles as well, so
 * Roles and Reset treat muscle and yoga buttons alike. BaseAwake has to supply the canvas and Init
 * the view before SetUp wires the handlers, which use both.
 */
using Osmer.Motion;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The player below a moving muscle: slider, play and pause, the angle, and a button for each role that shows, dyes or hides its muscles.</summary>
public sealed class AnimPanel : Viewer.Ui.BasePanel
{
    /// <summary>
    /// Empty until SetUp has run; until then Roles reads as no names, and commands for the buttons
    /// do nothing.
    /// </summary>
    private readonly List<RoleButton> roles = [];
    private AnimationModelView anatomyModelView = null!;
    private CanvasAnimEntity canvasAnimEntity = null!;

    /// <summary>
    /// Reading asks the buttons for their present state. Setting marks them and dyes or undyes
    /// their muscles; a role named as both dyed and hidden comes out dyed, and one named as neither
    /// becomes plain.
    /// </summary>
    public RoleChoice Roles
    {
        get => new(NamesOf(JRAnimBtnElement.Dyed), NamesOf(JRAnimBtnElement.Hidden));
        set
        {
            // Which muscles are hidden stands in their own states: one that is chosen stays, whatever its role.
            foreach (var button in roles)
            {
                button.Mark(value.Dyes(button.Role) ? JRAnimBtnElement.Dyed : value.Hides(button.Role) ? JRAnimBtnElement.Hidden : JRAnimBtnElement.Plain);
                Dye(button.Role, value.Dyes(button.Role));
            }
        }
    }

    /// <summary>The data are the view, a command and its parameter.</summary>
    public override void Init(object? obj, bool isResume)
    {
        SetCanvasCameraMode(PanelSpace.Camera, -1);
        base.Init(obj, isResume);
        // A resumed panel keeps its view and buttons. Otherwise the data must be an array of
        // exactly three with a view and a command in front, or nothing is set up.
        if (isResume || obj is not object?[] { Length: 3 } data || data is not [AnimationModelView view, SceneMessageCMD cmd, var para]) return;
        anatomyModelView = view;
        ReceiveMessage(cmd, para);
    }

    /// <summary>
    /// Command and parameter type must both match: AnimationProgress with anything but a string
    /// falls through without effect.
    /// </summary>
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
                // Show also changes the muscles, where Mark would change the button alone;
                // antagonists are therefore hidden again here.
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

    private string NamesOf(int state) => RoleChoice.NamesOf(roles.Where(button => button.State() == state).Select(button => button.Role));

    private void SetUp(bool isSliderForbidden)
    {
        var (view, canvas) = (anatomyModelView, canvasAnimEntity);
        canvas.BottomUI?.SetActive(!isSliderForbidden);
        canvas.BackBtn?.Entity.SetActive(!view.Functions.Exists(function => function.Id == FunctionID.TeachSubScene));
        // Emptied first, so that a second Init command doesn't leave two entries for a role.
        roles.Clear();
        view.GetDyeMenuDataList().ForEach(AddRoleButton);
        PanelRect.Of(Entity).Node.Say(() =>
        {
            if (view.GetAnimInfoDefinition() is { } record) canvas.SetRangeText(record.YunDongGuanJie, record.Range);
        });
        canvas.SetAnimSliderHandler(() => { }, view.AnimPause, Drag);
        // Playing starts from where the slider stands now, because its value is read at the click
        // and not when the handler is set.
        canvas.SetPlayPauseHandler(() => view.AnimPlay(canvas.animslider.Value), view.AnimPause);
        canvas.SetPlayOrPause(!view.currentPlayState);
    }

    private void Drag()
    {
        // Read before the pause, since a progress message handled in between would overwrite the
        // slider with the animation's own place.
        var chosen = canvasAnimEntity.animslider.Value;
        anatomyModelView.AnimPause();
        anatomyModelView.DragAnimProgress(chosen);
    }

    private void AddRoleButton(OsmerAnimDyeMenuDefinition menu)
    {
        // A menu that matches no known role gets no button. For the others role.Button is the
        // index into the canvas's array, so the order of the widgets there matters.
        if (MuscleRole.Of(menu) is not { } role) return;
        roles.Add(role.IsOfYoga ? BindYoga(canvasAnimEntity.YogaAnimBtnElements[role.Button], menu, role) : Bind(canvasAnimEntity.jrAnimBtnElements[role.Button], menu, role));
        roles[^1].Button.SetActive(true);
    }

    /// <summary>
    /// Applies the start state to the muscles at once, then lets a click step through the layers:
    /// the remainder leads from the last one back to 0. SetBtnSprite is passed as the way to mark
    /// without touching muscles, Show as the way to do both.
    /// </summary>
    private RoleButton Bind(JRAnimBtnElement button, OsmerAnimDyeMenuDefinition menu, MuscleRole role)
    {
        var start = role == MuscleRole.Antagonist ? JRAnimBtnElement.Hidden : JRAnimBtnElement.Plain;
        Show(start);
        button.Button.OnClick.Set(() =>
        {
            OnMenuClick(role.Usage);
            Show((button.layer + 1) % JRAnimBtnElement.LayerCount);
        });
        return new(menu, button.Entity, start, () => button.layer, button.SetBtnSprite, Show);

        void Show(int layer) => ChangeJrsColor(button, menu, layer);
    }

    /// <summary>
    /// A yoga button knows two states, dyed or plain, so marking it as hidden just leaves it
    /// unselected. The last delegate marks first and then dyes by what the button itself reports.
    /// </summary>
    private RoleButton BindYoga(ThemeInitSprite button, OsmerAnimDyeMenuDefinition menu, MuscleRole role)
    {
        button.AddListener(isOn =>
        {
            OnMenuClick(role.Usage);
            Dye(menu, isOn);
        }, true);
        return new(menu, button.Entity, JRAnimBtnElement.Plain, () => button.IsSelect ? JRAnimBtnElement.Dyed : JRAnimBtnElement.Plain, Mark, state =>
        {
            Mark(state);
            Dye(menu, button.IsSelect);
        });

        void Mark(int state) => button.SetSelectStateOnBtn(state == JRAnimBtnElement.Dyed);
    }

    private void Dye(OsmerAnimDyeMenuDefinition role, bool isOn)
    {
        if (isOn) anatomyModelView.SetModelsDye(role.ModelNameList, role.DyeModelMatSuffix);
        else anatomyModelView.ApplyModels(role.ModelNameList, ModelOperaType.CancelDye);
    }

    /// <summary>
    /// Sets the button's picture and brings the muscles into line with the layer. Plain shows them
    /// again and takes the dye off; Dyed leaves visibility alone; the remaining case hides them,
    /// except those selected at the moment, and a missing selection counts as empty.
    /// </summary>
    private void ChangeJrsColor(JRAnimBtnElement button, OsmerAnimDyeMenuDefinition menu, int layer)
    {
        var (view, muscles) = (anatomyModelView, menu.ModelNameList);
        button.SetBtnSprite(layer);
        switch (layer)
        {
            case JRAnimBtnElement.Plain:
                view.SetModelsVisible(muscles, true);
                Dye(menu, false);
                break;
            case JRAnimBtnElement.Dyed:
                Dye(menu, true);
                break;
            default:
                view.SetModelsVisible(muscles.Except(view.SelectManager.GetCurrentSelectionInformation()?.SelectionModelNameList ?? []), false);
                break;
        }

        // Sent last, so that a receiver that reads the canvas finds buttons and muscles already
        // changed.
        view.SendMessageInModelView(view.Id, FunctionID.ModelMessage, SceneMessageCMD.UpdateJrRightMenuState, canvasAnimEntity);
    }
}
