namespace Osmer.Core.Data;

/// <summary>Remembers that the server has let a request wait in vain, so that nobody waits for it again for a while.</summary>
public sealed class ServerWatch
{
    /// <summary>So long a server may send nothing of a picture or a list.</summary>
    public static readonly TimeSpan FileTime = TimeSpan.FromSeconds(10);

    private const double SilentSeconds = 300;

    /// <summary>It can take seconds to find nobody at an address, but a server that starts anew is soon back.</summary>
    private const double AwaySeconds = 10;

    private double silentUntil = double.NegativeInfinity;

    /// <summary>A server may take long to look for news and still send files at once.</summary>
    private double filesSilentUntil = double.NegativeInfinity;

    public static ServerWatch Current => ViewerContext.Current.Shared<ServerWatch>();

    public bool IsSilent => Now < Volatile.Read(ref silentUntil);

    private static double Now => ViewerContext.Current.World.Clock.RealTime;

    /// <summary>Takes the end of a request for news or parts that somebody has waited for.</summary>
    public void Note(WebReply reply)
    {
        if (reply.IsTimeOut) Volatile.Write(ref silentUntil, Now + SilentSeconds);
        else if (reply.HasAnswer) Volatile.Write(ref silentUntil, double.NegativeInfinity);
    }

    /// <summary>Fetches a file, on any thread; a school's server that is silent isn't asked.</summary>
    public Task<WebReply> GetFile(string url, TimeSpan time) => Now < Volatile.Read(ref filesSilentUntil) && ViewerContext.Current.Servers.IsOfSchool(url)
        ? Task.FromResult(WebReply.Failure("The server is silent."))
        : Get(url, time);

    /// <summary>Asks for what the server alone can know, such as a list of saved views, and so finds out whether it is there again.</summary>
    public async Task<WebReply> Get(string url, TimeSpan time)
    {
        var isOfSchool = ViewerContext.Current.Servers.IsOfSchool(url);
        var reply = await WebLink.Current.Get(url, time).ConfigureAwait(false);
        if (!isOfSchool) return reply;
        if (reply.IsTimeOut) Note(reply);
        if (reply.HasAnswer) NoteAnswer();
        else if (reply.IsTimeOut || reply.IsUnreachable) Volatile.Write(ref filesSilentUntil, Now + (reply.IsTimeOut ? SilentSeconds : AwaySeconds));
        return reply;
    }

    /// <summary>The server has answered something, so files can be had again.</summary>
    public void NoteAnswer() => Volatile.Write(ref filesSilentUntil, double.NegativeInfinity);
}
