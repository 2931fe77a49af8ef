using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Shows what a label of a saved view says when it is tapped on a phone, where the viewer has room only for its ball.</summary>
internal sealed class LabelCard(UiSystem ui)
{
    private JToken? mark;
    private UiComponent? card;
    private Routine? watch;

    public void Hear(HostMessage message)
    {
        // It may have been opened by the host or from the viewer's own list.
        if (message is { FromViewer: true, Name: "ClickMark" } && OpenMark is { } open) mark = MarkText.Read(Json.Write(open));
        if (message is { FromViewer: true, Name: "ClickMark" } && Find(MarkText.Of(Json.ParseObject(message.Data)?["ClickMark"])) is { } label) Show(label);
    }

    private static MarkerEntity? OpenMark => FrontView.Current?.Anatomy?.Functions.OfType<LabelFunction>().FirstOrDefault()?.CurrentShowMarker;

    private JObject? Find(string number) => (MarkText.Open(mark?["markerViews"]) as JArray ?? [])
        .SelectMany(view => MarkText.Open(view["markerViewLabelList"]) as JArray ?? [])
        .OfType<JObject>().FirstOrDefault(label => MarkText.Of(label["mvlId"]) == number);

    private void Show(JObject label)
    {
        if (card is null)
        {
            card = HostFrame.Put(ui, nameof(LabelCard), HostFrame.HandleOrder);
            card.Require<UiButton>("closeLabel").OnClick.Add(() =>
            {
                Close();
                // A chosen ball ignores taps, so the card could not be opened again.
                FrontView.Current?.Anatomy?.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.Label, SceneMessageCMD.CancelSelect);
            });
            UiMotion.Enter(card, UiMotion.FromBelow);
            watch = Tick.StartTasklingInvoke(CloseWithView(SceneManagement.instance.getCurrentScene()));
        }
        var stored = new PartWords(MarkText.Of(label["cnName"]), MarkText.Of(label["introduction"]));
        card.Say(() => (card.Require<UiText>("labelName").Text, card.Require<UiText>("labelText").Text) = stored.InOwnLanguage(MarkText.Of(label["smName"])));
    }

    private IEnumerator<Step?> CloseWithView(BaseOsmerScene? scene)
    {
        yield return Step.Until(() => SceneManagement.instance.getCurrentScene() != scene || scene is { IsLeaving: true });
        Close();
    }

    private void Close()
    {
        if (card is not { } shown) return;
        (card, var watched) = (null, watch);
        UiMotion.Leave(shown, UiMotion.FromBelow, shown.Dispose);
        watched?.Stop();
    }
}
