using Osmer.Core;
using Osmer.Engine;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Shows what the chosen label of a saved view or a lesson says on a phone, where the viewer has room only for its ball.</summary>
internal sealed class LabelCard(UiSystem ui)
{
    private UiComponent? card;
    private Routine? watch;

    /// <summary>The message brings only a number, which a label that was never saved lacks; lessons have such ones.</summary>
    private static MarkLabelItem? Chosen => FrontView.OwnScene is { IsLeaving: false }
        ? FrontView.Current?.Anatomy?.Functions.OfType<LabelFunction>().FirstOrDefault()?.CurrentMarkLabelItem
        : null;

    public void Hear(HostMessage message)
    {
        if (message is { FromViewer: true, Name: "ClickMark" } && Chosen is { } label) Show(label);
    }

    private void Show(MarkLabelItem label)
    {
        if (card is null)
        {
            card = HostFrame.Put(ui, nameof(LabelCard), HostFrame.HandleOrder);
            card.Require<UiButton>("closeLabel").OnClick.Add(
                () => FrontView.Current?.Anatomy?.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.Label, SceneMessageCMD.CancelSelect));
            UiMotion.Enter(card, UiMotion.FromBelow);
        }
        var stored = new PartWords(label.LabelName, label.LabelDescription);
        card.Say(() => (card.Require<UiText>("labelName").Text, card.Require<UiText>("labelText").Text) = stored.InOwnLanguage(label.smName));
        watch?.Stop();
        watch = Tick.StartTasklingInvoke(StayWith(label));
    }

    private IEnumerator<Step?> StayWith(MarkLabelItem label)
    {
        var body = FrontView.Current!.Body;
        // A lesson places its picture only after it has chosen the label, and then makes no room for the card.
        yield return null;
        if (FrontView.Current?.Parts.GetValueOrDefault(label.smName) is { } part) RoomFit.KeepInSight(part.Entity);
        yield return Step.Until(() => Chosen != label);
        RoomFit.Of(ViewerContext.Current.World)?.LetGo(body);
        UiMotion.Leave(card!, UiMotion.FromBelow, card!.Dispose);
        card = null;
    }
}
