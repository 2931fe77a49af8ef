using Newtonsoft.Json.Linq;
using Osmer.Viewer.Core;
using Osmer.Viewer.Util;

namespace Osmer.Desktop.Host;

/// <summary>Plays the app in which the viewer lives: gives it commands, hears what it says, and writes down both.</summary>
public sealed class HostApp(bool isPad, Func<DateTime> now) : IHostLink
{
    private int lastId;

    public MessageLog Log { get; } = new();

    string IHostLink.isPad() => isPad ? "true" : "false";

    /// <summary>What every start begins with: how the device is held, and that this one has no status bar.</summary>
    public void Greet()
    {
        Command("IsLandSpace", new JObject { ["value"] = isPad ? "true" : "false" }.ToString(Newtonsoft.Json.Formatting.None));
        Command("StatusBarHeight", "0");
    }

    /// <summary>Gives the viewer a command; its data is always a text.</summary>
    public void Command(string name, string data)
    {
        var message = Envelope.Write(++lastId, "", name, data);
        Write(message, fromViewer: false);
        VexaMessageManager.Instance?.onRNMessage(message);
    }

    void IHostLink.Send(string message) => Write(message, fromViewer: true);

    private void Write(string message, bool fromViewer)
    {
        var envelope = (JObject)Json.Parse(message[Envelope.Prefix.Length..]);
        var name = (string)envelope["name"]!;
        var data = Envelope.ForLog(message) == message ? envelope["data"] : new JValue("(secret)");
        Log.Add(new HostMessage(now(), fromViewer, name, Show(data), Show(CodedTexts.Decode(data))));
    }

    // Texts without quotes and unescaped, so that a script can expect what a person reads.
    private static string Show(JToken? data) => Json.TextOf(data);
}
