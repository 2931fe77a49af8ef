namespace Osmer.Desktop.Host;

/// <summary>One message between host and viewer as the log shows it: the data as sent, and the same with its hex-coded texts decoded.</summary>
public sealed record HostMessage(DateTime Time, bool FromViewer, string Name, string Data, string Decoded)
{
    public bool Holds(string text) => Data.Contains(text) || Decoded.Contains(text);

    public override string ToString() => $"{(FromViewer ? "<-" : "->")} {Name} {Decoded}";
}
