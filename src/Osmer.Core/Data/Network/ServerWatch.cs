namespace Osmer.Core.Data;

/// <summary>Remembers that the server has let a request wait in vain, so that nobody waits for it again for a while.</summary>
public sealed class ServerWatch
{
    private const double SilentSeconds = 300;

    private double silentUntil = double.NegativeInfinity;

    public static ServerWatch Current => ViewerContext.Current.Shared<ServerWatch>();

    public bool IsSilent => Now < silentUntil;

    private static double Now => ViewerContext.Current.World.Clock.RealTime;

    /// <summary>Takes the end of a request that somebody has waited for.</summary>
    public void Note(WebReply reply)
    {
        if (reply.IsTimeOut) silentUntil = Now + SilentSeconds;
        else if (reply.HasAnswer) silentUntil = double.NegativeInfinity;
    }
}
