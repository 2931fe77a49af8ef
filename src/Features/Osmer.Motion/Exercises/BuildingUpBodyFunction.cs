/*
 * Shows a panel with a button for each figure that can do the exercise. A click sends the figure's
 * command to the model view and then marks the button. The same command serves as the figure's
 * identity, in the table, in the marking and in the choice that is kept and brought back.
 * UiInstance has to run before anything that touches a button, because it makes the panel.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The buttons that choose who does the exercise: the man, the woman or the muscle figure.</summary>
public sealed class BuildingUpBodyFunction(BuildingUpBodyModelView view, FunctionID fid, bool defaultEventActive) : BaseModelFunction(view, fid, defaultEventActive)
{
    private const string PackageName = "firstPage";
    private const int PanelOrder = 30;

    /// <summary>
    /// A new figure needs a row here and a button of that name in both layouts, or Require won't
    /// find it.
    /// </summary>
    private static readonly (string Button, int DyeId, SceneMessageCMD Command, string Log)[] Figures =
    [
        ("nan", BuildingUpBodyModelView.ManDyeId, SceneMessageCMD.SportKfSwitchToMan, "男"),
        ("nv", BuildingUpBodyModelView.WomanDyeId, SceneMessageCMD.SportKfSwitchToWoman, "女"),
        ("jirou", BuildingUpBodyModelView.JirouDyeId, SceneMessageCMD.SportKfSwitchToJirou, "肌肉"),
    ];

    private UIGcomponentAgent CurrentGcomponent = null!;

    /// <summary>
    /// While the view has no look yet there is nothing to keep, hence null. Bringing a choice back
    /// calls the view directly instead of sending the command, and marks the button itself, since
    /// no click does so.
    /// </summary>
    public override ViewChoice? Choice => ViewChoice.Of<FigureChoice>(() => view.Look is { } look ? new(look) : null, (chosen, _) =>
    {
        view.GoOnWith(chosen.Figure);
        SetBtnColor(chosen.Figure);
    });

    /// <summary>
    /// Nothing can be prepared here, as the layout depends on the orientation that only UiInstance
    /// is told.
    /// </summary>
    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = UiManager.CreateGcomponentAgent(
            this, PackageName, isHorizontal ? "BuildingUpBody_H" : "BuildingUpBody_V", true, UIDisplayArea.Right, PanelOrder,
            isHorizontal ? AnchorPoint.Null : AnchorPoint.UP_Right);
        foreach (var (name, dyeId, command, log) in Figures)
        {
            // A figure without an entry in the view's dye menu can't be chosen, so its button is
            // hidden.
            Button(name).Visible = view.GetDyeMenuDataList().Exists(menu => menu.DyeId == dyeId);
            Button(name).OnClick.Set(() =>
            {
                EngineLog.Write(log);
                SendMessageInModelView(FunctionID.ModelView_Anatomy, command);
                SetBtnColor(command);
            });
        }

        // No click has come yet, so the button of the figure that the view starts with is marked
        // here.
        SetBtnColor(view.FirstLook);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    private UiButton Button(string name) => CurrentGcomponent.TargetPanel.Require<UiButton>(name);

    private void SetBtnColor(SceneMessageCMD? chosen)
    {
        // Every button is set, so the former choice is cleared in the same pass. A null equals no
        // command and leaves none selected.
        foreach (var figure in Figures) Button(figure.Button).Selected = figure.Command == chosen;
    }
}
