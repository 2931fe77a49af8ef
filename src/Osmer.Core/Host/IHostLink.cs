namespace Osmer.Core;

/// <summary>The host app as the viewer sees it: it takes one text at a time.</summary>
public interface IHostLink
{
    /// <summary>Hands a framed message to the host.</summary>
    void Send(string message);

    /// <summary>Whether the device is a tablet, as "true" or "false"; nothing when the host can't tell.</summary>
    string? isPad();
}
