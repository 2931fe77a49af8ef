using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>One message to the host. Its callback runs twice: at once with the message's id, then with the host's reply.</summary>
public sealed class VexaMessage(string name, JObject? data = null, Action<object?>? callBack = null)
{
    public string name = name;
    public JObject? data = data;
    public Action<object?>? callBack = callBack;
}
