using System.Net.NetworkInformation;

namespace Osmer.Viewer.Ui;

/// <summary>Tells on the cover of a download when the network is gone or slow, as often as it is asked to look.</summary>
/// <param name="ip">Whom it pings.</param>
public sealed class LatencyProbe(string ip)
{
    private const int GoneText = 4602;
    private const int SlowText = 4603;
    private const int SlowMilliseconds = 500;
    private const float PauseSeconds = 1;

    private Task<PingReply>? ping;
    private bool wasGone;

    [Offered]
    public void CheckNetWorkState() =>
        ProductLoadingManager.Instance.ShowDownloadStatus(FindTrouble() is { } text ? MultiLanguageSystem.Instance.GetTxtContent(text) : "");

    public void SendPing() => ping = Task.Run(async () =>
    {
        using var sender = new Ping();
        return await sender.SendPingAsync(ip).ConfigureAwait(false);
    });

    private int? FindTrouble()
    {
        if (!NetworkInterface.GetIsNetworkAvailable())
        {
            wasGone = true;
            return GoneText;
        }
        if (!wasGone && ping is not { IsCompleted: true }) return null;
        var isSlow = ping is { IsCompletedSuccessfully: true, Result: { RoundtripTime: > SlowMilliseconds } or { Status: IPStatus.TimedOut } };
        (wasGone, ping) = (false, null);
        Tick.AddTimeoutInvoke(SendPing, PauseSeconds);
        return isSlow ? SlowText : null;
    }
}
