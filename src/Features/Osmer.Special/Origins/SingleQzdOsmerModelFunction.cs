/*
 * Fills one of two pages, chosen by currentMessageMode. On the Single page the buttons send their
 * state as messages to the SingleQzdModelView, and the texts come from that view's muscle. On the
 * Multi page the panel waits for a QzdSelect with a row and hides on a cancel. Init must run
 * before UiInstance, which needs the package name, and UiInstance before all that uses Panel.
 */
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The panel that tells a muscle's origin and insertion: of the tapped one, or of the one that stands alone, with its switches.</summary>
public sealed class SingleQzdOsmerModelFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    /// <summary>
    /// Used directly as the index of the "chooseMode" controller, so the numbers must fit its
    /// pages.
    /// </summary>
    public const int Single = 1, Multi = 2;

    private const int Order = 30;

    private string PackageName = "";
    private bool isHorizontal;
    private UIGcomponentAgent CurrentGcomponent = null!;
    /// <summary>
    /// Bound by ShowSingleQzd only, so they stay null on the Multi page.
    /// </summary>
    private UiButton _btnToggleRed = null!, _btnToggleBlue = null!;

    /// <summary>Also the page of the panel.</summary>
    public int currentMessageMode { get; init; } = Single;

    /// <summary>
    /// Null unless the panel belongs to a single muscle. Otherwise the first function reads the
    /// four buttons, and the second sets them and gives the view the whole choice in one call, not
    /// as four messages.
    /// </summary>
    public override ViewChoice? Choice => ModelView is not SingleQzdModelView view ? null : ViewChoice.Of<OriginChoice>(
        () => new(Panel.Require<UiButton>("btn_hide").Selected, Panel.Require<UiButton>("btn_line").Selected, _btnToggleRed.Selected, _btnToggleBlue.Selected),
        (chosen, movesBody) =>
        {
            (Panel.Require<UiButton>("btn_hide").Selected, Panel.Require<UiButton>("btn_line").Selected) = (chosen.IsMuscleHidden, chosen.HasLines);
            (_btnToggleRed.Selected, _btnToggleBlue.Selected) = (chosen.HasOrigin, chosen.HasInsertion);
            view.Show(chosen, movesBody);
        });

    private UiComponent Panel => CurrentGcomponent.TargetPanel;

    public override void Init() => PackageName = "firstPage";

    public override void UiInstance(bool isHorizontal)
    {
        // Kept for ReceiveMessage: a Reset hides only the horizontal panel.
        this.isHorizontal = isHorizontal;
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "StartEndPoint_H", false, UIDisplayArea.Left, Order, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "StartEndPoint_V", false, UIDisplayArea.Bottom, Order, AnchorPoint.Null);
    }

    public override void UiInstanceAfter()
    {
        Panel.GetController("chooseMode")!.SelectedIndex = currentMessageMode;
        if (currentMessageMode == Single) ShowSingleQzd();
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // The Single page takes no messages; its muscle doesn't change.
        if (currentMessageMode != Multi) return;
        if (cmd == SceneMessageCMD.QzdSelect && para is VevaRgb row) ShowMultiQzd(row);
        else if (cmd == SceneMessageCMD.CancelSelect || (cmd == SceneMessageCMD.Reset && isHorizontal)) UiDisplay(false);
    }

    public void ShowMultiQzd(VevaRgb row) => Show(() =>
    {
        // The message's row gives only the key. The texts are read anew at each call, so they can
        // follow the language.
        var now = new ResBzjgDaoImpl().queryVevaRgb(row.pengzhuangkuang, TypeInfoData.Origins.splitType);
        return (now.ch_name, now.start_desc, now.stop_desc);
    });

    public void StartBtnEvent() => Switch(_btnToggleRed, SceneMessageCMD.SingleQzdStartPointVisible, _btnToggleBlue, SceneMessageCMD.SingleQzdStopPointVisible);

    public void StopBtnEvent() => Switch(_btnToggleBlue, SceneMessageCMD.SingleQzdStopPointVisible, _btnToggleRed, SceneMessageCMD.SingleQzdStartPointVisible);

    /// <summary>Turns the panel to the page of the tapped muscle or of the one that stands alone. It is for scenes that give the panel other buttons.</summary>
    [Offered]
    public void SetMessageMode(int index) => Panel.GetController("chooseMode")!.SelectedIndex = index;

    /// <summary>Gives a button of the panel another task.</summary>
    [Offered]
    public UiButton AddEvent(string itemName, Action callback)
    {
        var button = Panel.Require<UiButton>(itemName);
        button.Data = "GP:Normal-Select";
        // Removes the former task; otherwise the button would do both.
        button.ClearListeners();
        button.OnClick.Add(callback);
        return button;
    }

    /// <summary>Leaves the scene.</summary>
    [Offered]
    public static void backBtnEvent() => SceneManagement.instance.RemoveScene();

    private void ShowSingleQzd()
    {
        Bind("btn_hide", SceneMessageCMD.SingleQzdMuscleHide);
        // The lines and the origin start as selected, as they do in SingleQzdModelView. Change
        // both places together.
        Bind("btn_line", SceneMessageCMD.SingleQzdKuangVisible).Selected = true;
        _btnToggleRed = CurrentGcomponent.BindButton("btn_startpoint", StartBtnEvent);
        _btnToggleBlue = CurrentGcomponent.BindButton("btn_endpoint", StopBtnEvent);
        _btnToggleRed.Selected = true;
        var muscle = (ModelView as SingleQzdModelView)?.curQzdInfo?.mod_name ?? "";
        // A muscle without a row gives three empty texts, and the panel is still shown.
        Show(() => SingleQzdOsmerScene.GetQzdInfoByModName(muscle) is { } row ? (row.ch_name, row.start_desc, row.stop_desc) : ("", "", ""));
    }

    /// <summary>
    /// The lambda reads Selected at the moment of the click. It is sent as a bool, the type that
    /// the view's ReceiveMessage matches on.
    /// </summary>
    private UiButton Bind(string name, SceneMessageCMD command) =>
        CurrentGcomponent.BindButton(name, () => SendMessageInModelView(ModelView.Id, command, Panel.Require<UiButton>(name).Selected));

    /// <summary>Of the two buttons at most one is on.</summary>
    private void Switch(UiButton pressed, SceneMessageCMD command, UiButton other, SceneMessageCMD otherCommand)
    {
        // The other end is switched off first, so the pressed one has the last word on the camera.
        // With the origin on, pressing the insertion sends origin false, then insertion true.
        if (other.Selected)
        {
            other.Selected = false;
            SendMessageInModelView(ModelView.Id, otherCommand, false);
        }

        SendMessageInModelView(ModelView.Id, command, pressed.Selected);
    }

    /// <param name="read">Reads the muscle's row in the present language.</param>
    private void Show(Func<(string Name, string Origin, string Insertion)> read)
    {
        // A single call of read fills the three texts, so they belong to the same row.
        Panel.Say(() => (Panel.Require<UiText>("title").Text, Panel.Require<UiText>("str_startpoint").Text, Panel.Require<UiText>("str_endpoint").Text) = read());
        UiDisplay(true);
    }
}
