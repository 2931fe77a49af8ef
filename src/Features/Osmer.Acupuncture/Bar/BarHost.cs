using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Tells the host what happens in the bar.</summary>
internal static class BarHost
{
    public static void Send(string name, JObject? data = null) => VexaMessageManager.Instance?.SendMessageToRN(name, data);
}
