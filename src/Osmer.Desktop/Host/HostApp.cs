using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Engine;

namespace Osmer.Desktop.Host;

/// <summary>Plays the app in which the viewer lives: gives it commands, hears what it says, and writes down both.</summary>
public sealed class HostApp(bool isPad, World world) : IHostLink
{
    /// <summary>The man's whole body. "VEVA0001" shows the same, but without search, library and bookmarks.</summary>
    private const string FirstView = "JCMXST001M";

    private int lastId;

    public MessageLog Log { get; } = new();

    /// <summary>How the device is held, or the window drawn.</summary>
    public bool IsLandscape { get; private set; } = isPad;

    /// <summary>The viewer takes commands that open views.</summary>
    public bool IsReady => Log.Since(0).Any(message => message is { FromViewer: true, Name: "vexaReady" });

    string IHostLink.isPad() => IsLandscape ? "true" : "false";

    /// <summary>What every start begins with: how the device is held, and that this one has no status bar.</summary>
    public void Greet()
    {
        TellOrientation();
        Command("StatusBarHeight", "0");
    }

    public void TellOrientation() => Command("IsLandSpace", new JObject { ["value"] = IsLandscape ? "true" : "false" }.ToString(Newtonsoft.Json.Formatting.None));

    /// <summary>What opens from now on has the other layout.</summary>
    public void Turn(bool isLandscape)
    {
        IsLandscape = isLandscape;
        TellOrientation();
    }

    /// <summary>Opens a view as soon as the viewer can, for a person who has just started it.</summary>
    public void OpenFirstView()
    {
        if (IsReady) Command("changeSubmodel", FirstView);
        else Log.Added += OpenWhenReady;
    }

    /// <summary>Gives the viewer a command; its data is always a text.</summary>
    public void Command(string name, string data)
    {
        var message = Envelope.Write(++lastId, "", name, data);
        Note(message, fromViewer: false, name, new JValue(data));
        VexaMessageManager.Instance?.onRNMessage(message);
    }

    private void OpenWhenReady(HostMessage message)
    {
        if (!IsReady) return;
        Log.Added -= OpenWhenReady;
        // The viewer is still in the middle of telling it.
        world.MainThread.Post(() => Command("changeSubmodel", FirstView));
    }

    void IHostLink.Send(string message)
    {
        var envelope = (JObject)Json.Parse(message[Envelope.Prefix.Length..]);
        Note(message, fromViewer: true, (string)envelope["name"]!, envelope["data"]);
    }

    private void Note(string message, bool fromViewer, string name, JToken? data)
    {
        if (Envelope.ForLog(message) != message) data = new JValue("(secret)");
        Log.Add(new HostMessage(world.Clock.Now, fromViewer, name, Show(data), Show(CodedTexts.Decode(data))));
    }

    // Texts without quotes and unescaped, so that a script can expect what a person reads.
    private static string Show(JToken? data) => Json.TextOf(data);
}
