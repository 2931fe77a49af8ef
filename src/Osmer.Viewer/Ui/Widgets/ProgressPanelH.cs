/*
 * Init reads the code of a MsgData: "0" brings progress, "-1" a failure whose message is shown
 * along with the button that closes the panel. BaseAwake finds the parts that Init writes to, so
 * it has to run first. Progress of "100" and a click on the button both end in OnClose.
 */
using System.Globalization;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Shows how far a download is, and lets a failed one be closed.</summary>
public sealed class ProgressPanelH : BasePanel
{
    private const int DoneText = 2300;

    private PanelSlider progressSlider = null!;
    private PanelText sizeText = null!;
    private PanelButton cancelDownload = null!;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        osmer_log.osmer_write_log(" ---");
        if (obj is MsgData { code: "0" } running) SetProgressValue(running.Progress);
        if (obj is MsgData { code: "-1" } failed) sizeText.Text = failed.msg;
        // Decided at each Init, so the button goes away again when the next message is no failure.
        cancelDownload.Entity.SetActive(obj is MsgData { code: "-1" });
    }

    public void SetProgressValue(string value)
    {
        var isDone = value == "100";
        sizeText.Text = isDone ? "" : string.Format(CultureInfo.InvariantCulture, MultiLanguageSystem.Instance.GetTxtContent(DoneText), value);
        // "42" puts the slider at 0.42, and text that is no number leaves it alone. "100" empties
        // it before the panel closes.
        if (float.TryParse(value, CultureInfo.InvariantCulture, out var percent)) progressSlider.Value = isDone ? 0f : percent / 100f;
        if (isDone) OnClose();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        progressSlider = Entity.FindDeep("Slider")!.Get<PanelSlider>()!;
        sizeText = Entity.FindDeep("SizeText")!.Get<PanelText>()!;
        cancelDownload = Entity.FindDeep("cancelDownload")!.Get<PanelButton>()!;
        cancelDownload.OnClick.Set(OnClose);
        cancelDownload.Entity.SetActive(false);
    }
}
