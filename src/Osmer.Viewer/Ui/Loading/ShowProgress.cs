/*
 * Copies the sizes and share of a download into two texts and a slider while StartLoad is set, and
 * checks about every three seconds whether the share has moved. InitProgress must hand over the
 * download first, as OnUpdate does nothing without one. Watching ends near completion, at a
 * standstill or on Close.
 */
using System.Net.NetworkInformation;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Shows the sizes and the percentage of a download, and tells when it stands still.</summary>
public sealed class ShowProgress(UiText progress, UiText sizeText, UiText LoadText, UiSlider progressSlider) : Component
{
    private const int NotReadyText = 4600;
    private const int NoNetworkText = 4601;
    private const double CheckSeconds = 3;
    private const float Hair = 0.01f;

    private PC_HttpDownLoad? http;
    private float temp_progress;
    private double nextCheck;

    /// <summary>The download is being watched.</summary>
    public bool StartLoad { get; set; }

    public bool IsNetError { get; private set; }

    [Offered]
    public void InitProgress(PC_HttpDownLoad http)
    {
        (this.http, IsNetError, sizeText.Text, temp_progress, nextCheck) = (http, false, "", 0, World.Clock.RealTime + CheckSeconds);
        SetProgressValue(0);
    }

    public void SetProgressValue(float value) => (StartLoad, progress.Text, progressSlider.Value) = (true, $"{value * 100:0}%", value);

    public void Close()
    {
        (StartLoad, IsNetError) = (false, false);
        http?.Close();
    }

    protected override void OnUpdate()
    {
        if (!StartLoad || http is null) return;
        if (http.SizeReceive is { } received)
        {
            sizeText.Text = $"{received}/{http.TotalSizeToReceive}";
            SetProgressValue(http.progress);
            // Must follow SetProgressValue, which sets StartLoad to true. At 0.995 watching ends
            // and the check below is skipped; at 0.98 it goes on.
            StartLoad = http.progress < 1 - Hair;
        }
        if (StartLoad && World.Clock.RealTime >= nextCheck) CheckOutTime(http.progress);
    }

    private void CheckOutTime(float now)
    {
        // Compares with the last check, not the last frame: going from 0.50 to 0.505 counts as a
        // standstill.
        var hasMoved = Math.Abs(now - temp_progress) >= Hair;
        (temp_progress, nextCheck) = (now, World.Clock.RealTime + CheckSeconds);
        if (hasMoved) return;
        var isReachable = NetworkInterface.GetIsNetworkAvailable();
        // Comes before the assignment below, since Close clears IsNetError. With a network the
        // download itself isn't closed here.
        if (!isReachable) Close();
        (StartLoad, IsNetError, LoadText.Text) = (false, !isReachable, "");
        sizeText.Text = MultiLanguageSystem.Instance.GetTxtContent(isReachable ? NotReadyText : NoNetworkText);
    }
}
