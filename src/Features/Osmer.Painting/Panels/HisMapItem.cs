/*
 * Ties one row to one board. A click on the row selects the board through the controller, and a
 * click on its Delete part asks first, so that the controller hears of a deletion only after the
 * answer.
 */
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>One row of the list of boards: it opens its board, or deletes it.</summary>
internal sealed class HisMapItem(PaintMap3DCtrl controller, PaintBoard board) : Component, IHisMapItem
{
    private const int NoticeText = 12;
    private const int QuestionText = 36;

    protected override void OnCreated()
    {
        PanelRect.Of(Entity).Node.OnClick.Add(() => controller.OnSelectChanged(board));
        PanelRect.Of(Entity.FindDeep("Delete")!).Node.OnClick.Add(DeletItem);
    }

    private void DeletItem(UiEvent click)
    {
        // Otherwise the click would go on to the row, which selects the board.
        click.Stop();
        TipDialog.Instance.ShowTipDialog(
            TipDialog.TipDialogType.ConfirmAndCancel, Tell.Text(NoticeText), Tell.Text(QuestionText), Tell.Text(Answers.Delete), Tell.Text(Answers.Cancel), Confirm, null);
    }

    private void Confirm()
    {
        // The question may be answered after the controller is gone.
        if (!controller.IsDestroyed) controller.OnDeleteHisMapItem(board);
    }
}
