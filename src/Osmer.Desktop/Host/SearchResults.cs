using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using Osmer.Engine;

namespace Osmer.Desktop.Host;

/// <summary>Opens the view of a result that the search hands to the host, and shows the structure or acupoint once the view stands.</summary>
internal sealed class SearchResults(HostApp host, World world)
{
    private (string Command, string Data)? waiting;

    public void Hear(HostMessage message)
    {
        switch (message)
        {
            // The viewer is still in the middle of telling it.
            case { FromViewer: true, Name: "ExitSearch" } when Json.ParseObject(message.Data) is { } result:
                world.MainThread.Post(() => Open(result));
                break;
            case { FromViewer: true, Name: "title" } when waiting is var (command, data):
                waiting = null;
                world.MainThread.Post(() => host.Command(command, data));
                break;
            case { FromViewer: false, Name: "changeSubmodel" }:
                waiting = null;
                break;
        }
    }

    private void Open(JObject result)
    {
        if ((string?)result["AppId"] is not { Length: > 0 } view) return;
        host.Command("changeSubmodel", view);
        waiting = (string?)result["AppType"] switch
        {
            "model_single" => ("searchModel", new JObject { ["ResNo"] = result["SearchNo"], ["ResName"] = result["ResName"] }.ToString(Formatting.None)),
            "acu_single" => ("searchACU", $"{result["SearchNo"]}"),
            _ => null,
        };
    }
}
