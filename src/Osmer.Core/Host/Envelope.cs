using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>The frame in which every message travels, in both directions.</summary>
public static class Envelope
{
    public const string Prefix = "@VexaMessage@";

    /// <summary>The messages whose data is or holds the user's token.</summary>
    private static readonly string[] SecretMessages =
        [nameof(ReactMessage.SceneReactMessage.SendUserData), nameof(ReactMessage.SceneReactMessage.GetToken)];

    public static string Write(JToken id, string seq, string name, JToken? data) =>
        Prefix + Json.Write(new JObject { ["id"] = id, ["seq"] = seq, ["name"] = name, ["data"] = data }, indented: true);

    /// <summary>A message as logs may show it: without anything that could be a user's token.</summary>
    public static string ForLog(string message, string data = "")
    {
        var secret = Array.Find(SecretMessages, message.Contains);
        return secret is null ? message + data : $"({secret}, whose data is secret)";
    }
}
