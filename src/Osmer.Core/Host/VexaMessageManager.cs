using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Core;

/// <summary>The bridge to the host app: frames what the viewer tells it, and reads its commands and replies.</summary>
public sealed partial class VexaMessageManager : Component
{
    /// <summary>What a command that the viewer gives itself carries in place of a number and a sequence.</summary>
    private const string LoopBackId = "111";
    private const string LoopBackSeq = "@end@";

    private readonly WaitingCallbacks waitCallbackMessageMap = new();

    public static VexaMessageManager? Instance => ViewerContext.Current.SceneSingleton<VexaMessageManager>();

    /// <summary>The name that the host sends after it was asked for one.</summary>
    public event Action<string>? GetNameEvent;

    /// <summary>Tells texts that somebody hands on with <see cref="onMessage"/>.</summary>
    public event Action<string>? OnMessage;

    /// <summary>Sends a message; its callback runs at once with the id, and again when the host replies.</summary>
    public void SendMessageToRN(VexaMessage message)
    {
        var id = ++ViewerContext.Current.Shared<Counter>().Id;
        if (message.callBack is not null) waitCallbackMessageMap.Add(id, message.callBack);
        SendMessageToRN(Envelope.Write(id, message.callBack is null ? "" : "start", message.name, message.data));
        Call(message.callBack, id);
        RunHooks(message);
    }

    /// <summary>Sends a message whose reply is only logged.</summary>
    public void SendMessageToRN(string message, JObject? data) => SendMessageToRN(new VexaMessage(message, data, LogReply));

    public void SendMessageToRN(SceneInnerMessage message, JObject? data, string log) => SendMessageToRN(message.ToString(), data, log);

    public void SendMessageToRN(string message, JObject? data, string log) =>
        SendMessageToRN(new VexaMessage(message, data, _ => osmer_log.osmer_write_log($"message : {log}")));

    /// <summary>Tells the host something, such as the answer to a command; it finds the text under "value".</summary>
    public void SendMessageToRn(SceneInnerMessage message, string? text) => Send(message.ToString(), new JObject { ["value"] = text }, text);

    public void SendMessageToRn(SceneInnerMessage message, JObject? data) => Send(message.ToString(), data, data);

    public void SendMessageToRn(FrameWorkMessage message, string? text) => Send(message.ToString(), new JObject { ["value"] = text }, text);

    public void SendMessageToRn(FrameWorkMessage message, JObject? data) => Send(message.ToString(), data, data);

    public void SendMessageToRn(BuryKey key) => SendMessageToRn(key.ToString());

    public void SendMessageToRn(string key)
    {
        osmer_log.osmer_write_log($"send message point key: type:{key}");
        SendMessageToRN(new VexaMessage(key, null, LogReply));
    }

    public void ColseLoadingByRN() => SendMessageToRn(SceneInnerMessage.title, "");

    /// <summary>Hands a framed text to the host; one that fails is lost.</summary>
    public static void SendMessageToRN(string message)
    {
        try { ViewerContext.Current.Host.Send(message); }
        catch (Exception error) { EngineLog.Error(error, "sending a message to the host"); }
    }

    /// <summary>
    /// Takes every text of the host, commands and replies alike; one from another thread runs with the next frame.
    /// A text that can't be read never goes into the log, for it may hold the user's token.
    /// </summary>
    public void onRNMessage(string? message)
    {
        if (!World.MainThread.IsCurrent)
        {
            World.MainThread.Post(() => onRNMessage(message));
            return;
        }

        if (message is null || !message.StartsWith(Envelope.Prefix, StringComparison.Ordinal))
        {
            osmer_log.osmer_write_log("! message.StartsWith(MessagePrefix)-----");
            return;
        }

        try
        {
            var handler = MessageHandler.Deserialize(message[Envelope.Prefix.Length..]);
            if (handler.IsReply) TakeReply(handler, message);
            else TakeCommand(handler, message);
        }
        catch (JsonException error)
        {
            // The reader's own words quote what it has read.
            var reason = error is JsonReaderException at ? $"Its JSON breaks at line {at.LineNumber}, position {at.LinePosition}." : error.Message;
            EngineLog.Error($"The host's message can't be read: {reason}");
        }
    }

    /// <summary>Runs a host command from inside the viewer, before this call returns.</summary>
    public void ReactToPcMessage(SceneReactMessage type, string data, Action? callBack = null)
    {
        var commands = HostCommands.Current;
        (commands.IsLoopBack, var wasLoopBack) = (true, commands.IsLoopBack);
        try
        {
            onRNMessage(Envelope.Write(LoopBackId, LoopBackSeq, type.ToString(), data));
        }
        finally
        {
            commands.IsLoopBack = wasLoopBack;
        }

        callBack?.Invoke();
    }

    [Offered]
    public void onMessage(string text) => Guard.Raise(OnMessage, text, "a text for everybody");

    /// <summary>Writes a text into the log.</summary>
    public void GiveMessge(string text) => osmer_log.osmer_write_log(text);

    protected override void OnFirstFrame() => GiveMessge("msg--");

    private static void LogReply(object? value) => osmer_log.osmer_write_log($"message : {value}");

    private static void Call(Action<object?>? callback, object? value)
    {
        try { callback?.Invoke(value); }
        catch (Exception error) { EngineLog.Error(error, "the callback of a message"); }
    }

    private void Send(string name, JObject? data, object? shown)
    {
        osmer_log.osmer_write_log($"send message : type:{name}; data:{shown}");
        SendMessageToRN(new VexaMessage(name, data, LogReply));
    }

    private void TakeReply(MessageHandler reply, string message)
    {
        var callback = waitCallbackMessageMap.Take(reply.id);
        if (callback is not null && reply.data is null) throw new JsonException("The reply has no data.");
        Call(callback, reply.data);
        osmer_log.osmer_write_log($"end.Equals(handler.seq)-----{Envelope.ForLog(message)}");
    }

    private static void TakeCommand(MessageHandler handler, string message)
    {
        var data = handler.GetText();
        if (!Enum.IsDefined(typeof(SceneReactMessage), handler.name))
            throw new JsonException($"There is no command '{handler.name}'.");
        osmer_log.osmer_write_log($"get react message :{Envelope.ForLog(message, "data:" + data)}");
        HostCommands.Current.Run(Enum.Parse<SceneReactMessage>(handler.name), data);
    }

    internal void TakeName(string name)
    {
        EngineLog.Write("get new name :" + name);
        Guard.Raise(GetNameEvent, name, "a new name");
    }

    private sealed class Counter
    {
        public int Id;
    }
}
