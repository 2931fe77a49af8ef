namespace Osmer.Core;

/// <summary>No host app: what is sent to it is lost.</summary>
public sealed class NoHostLink : IHostLink
{
    public void Send(string message)
    {
    }

    public string? isPad() => null;
}
