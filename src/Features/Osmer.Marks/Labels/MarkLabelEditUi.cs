/*
 * Runs the tool panel for pinning labels. The buttons change the state in LabelFunction, and
 * ShowState then reads it back into the selected buttons and the tip, so no mode is kept here.
 * Saving gathers the labels into a mark and hands it to the save dialog, with SaveDone for when
 * that is finished. Leaving first goes through the question about unsaved work.
 */
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>The tools for pinning labels: the side of new boxes, turning the body, saving and leaving.</summary>
internal sealed class MarkLabelEditUi
{
    private const int NoticeText = 12;
    private const int NothingText = 37;
    private const int NewText = 38;
    private const int ReplacesText = 39;
    private const int PinningText = 40;
    private const int HeadingText = 45;
    private const int TurningText = 55;
    private const int FirstTurnText = 3701;
    private const int FirstPinText = 3702;
    private const float TipSeconds = 2;

    private readonly UiComponent root;
    private readonly LabelFunction labelFunction;
    /// <summary>
    /// The numbers of the tips already told; each is told once in the life of this panel.
    /// </summary>
    private readonly HashSet<int> toldTips = [];

    public MarkLabelEditUi(UiComponent root, LabelFunction labelFunction)
    {
        (this.root, this.labelFunction) = (root, labelFunction);
        Button("Left").OnClick.Add(() => ChooseSide(true));
        Button("Right").OnClick.Add(() => ChooseSide(false));
        Button("ShiJiao").OnClick.Add(ClickShiJiao);
        Button("Save").OnClick.Add(ClickSave);
        Button("Save").Visible = MarkSaveDialog.IsOffered;
        Button("Back").OnClick.Add(ClickBack);
    }

    public bool CanSave { set => Button("Save").Enabled = value; }

    public void Display(bool visible)
    {
        root.Visible = visible;
        ShowState();
    }

    /// <summary>Labels on a view leave it as it was; a saved mark that was opened for itself has no view below.</summary>
    private void SaveDone()
    {
        // Either way the scene is left before the host hears of the saving.
        if (SceneManagement.instance.isNullScene(SceneManagement.instance.SceneBelow(labelFunction.GetScene()))) ExitScene();
        else SceneManagement.instance.RemoveScene();
        VexaMessageManager.Instance?.SendMessageToRN("SaveLabel", null, "SaveLabel");
    }

    private UiButton Button(string name) => root.Require<UiButton>("button-" + name);

    private void ChooseSide(bool isLeft)
    {
        labelFunction.IsLeft = isLeft;
        ShowState();
    }

    private void ShowState()
    {
        (Button("Left").Selected, Button("Right").Selected, Button("ShiJiao").Selected) = (labelFunction.IsLeft, !labelFunction.IsLeft, labelFunction.IsShiJiao);
        var tip = root.Require<UiText>("TipText");
        // The mode is read inside the callback, so the text fits the mode at the time when that
        // runs.
        tip.Say(() => tip.Text = Tell.Text(labelFunction.IsShiJiao ? TurningText : PinningText));
    }

    private void ClickShiJiao()
    {
        // The mode must change first, because both ShowState and the choice of the tip read it.
        // The first switch to turning tells 3701, the first one back tells 3702, and later ones
        // tell nothing.
        labelFunction.SetShiJiao(!labelFunction.IsShiJiao);
        ShowState();
        var tip = labelFunction.IsShiJiao ? FirstTurnText : FirstPinText;
        if (toldTips.Add(tip)) Tell.Tip(Tell.Text(tip), TipSeconds);
    }

    private void ClickSave()
    {
        // Returns before the body is held still, so the user can go on working after the notice.
        if (labelFunction.Views.MarkCount == 0)
        {
            TipDialog.Instance.ShowTipDialog(TipDialog.TipDialogType.Confirm, Tell.Text(NoticeText), Tell.Text(NothingText), Tell.Text(Answers.Understood), "", null, null);
            return;
        }
        var shown = labelFunction.CurrentShowMarker;
        // An opened mark is copied, so that the one on show doesn't get the new kind and views
        // before it is saved. A new mark starts with an empty mkNo.
        var mark = (shown ?? new MarkerEntity { mkNo = "" }).Copy();
        (mark.btnType, mark.markerViews) = (MarkKinds.Labels, labelFunction.Views.GetMarkerViewEntities());

        // The balls are written for this pose, and the dialog's snapshot must be of the same.
        labelFunction.AnatomyModelView.SetModelOperator(false);
        // A camera still in motion would carry the body out of the pose even though the user can't
        // turn it any more.
        labelFunction.AnatomyModelView.StopCameraAnim();
        // The callback after SaveDone lets the body be turned again only if the turning mode is
        // on; while pinning it stays held.
        MarkSaveDialog.Instance.ShowMarkSaveDialog(
            new MarkWording(HeadingText, NewText, ReplacesText),
            SaveDone, () => labelFunction.AnatomyModelView.SetModelOperator(labelFunction.IsShiJiao), mark, labelFunction.AnatomyModelView);
    }

    /// <summary>
    /// Leave is handed over and not called here, so it may run much later and has to check the
    /// scene itself.
    /// </summary>
    private void ClickBack() => UnsavedWork.Current.AskBefore(Leave);

    private void Leave()
    {
        // The host may have opened another view while the question stood.
        if (SceneManagement.instance.getCurrentScene() != labelFunction.GetScene()) return;
        // Only a scene opened for new labels is exited by message. A mark that is edited or shown
        // goes through LabelPanel, as does the back button over a shown mark.
        if (labelFunction.CurrentLabelMode == LabelMode.EditLabelMode) ExitScene();
        else LabelPanel.ExitMark(labelFunction);
    }

    private void ExitScene() => labelFunction.SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
}
