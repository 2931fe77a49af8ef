using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Tests;

/// <summary>A host app that keeps what it is told.</summary>
public sealed class TestHost(string? isPad = null) : IHostLink
{
    public List<JObject> Messages { get; } = [];

    public IEnumerable<string> Names => Messages.Select(message => (string)message["name"]!);

    /// <summary>Frames a text as the host does.</summary>
    public static string Frame(string name, string data, string seq = "", int id = 7) =>
        Envelope.Prefix + new JObject { ["id"] = id, ["seq"] = seq, ["name"] = name, ["data"] = data };

    public void Send(string message)
    {
        Assert.StartsWith(Envelope.Prefix, message);
        Messages.Add((JObject)Json.Parse(message[Envelope.Prefix.Length..]));
    }

    string? IHostLink.isPad() => isPad;
}
