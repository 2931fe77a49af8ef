using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Opens the view of a result that the search hands to the host, and shows the structure or acupoint once the view stands.</summary>
internal sealed class SearchResults(HostApp host, World world)
{
    private (string View, string Command, string Data)? waiting;

    public void Hear(HostMessage message)
    {
        switch (message)
        {
            // The viewer is still in the middle of telling it.
            case { FromViewer: true, Name: "ExitSearch" } when Json.ParseObject(message.Data) is { } result:
                world.MainThread.Post(() => Open(result));
                break;
            case { FromViewer: true, Name: "title" } when waiting is not null:
                world.MainThread.Post(Show);
                break;
            case { FromViewer: true, Name: "exit" or "BackHome" } or { FromViewer: false, Name: "changeSubmodel" }:
                waiting = null;
                break;
        }
    }

    /// <summary>The view below the search may say that it stands while the one that was asked for is still coming.</summary>
    private void Show()
    {
        if (waiting is not var (view, command, data) || ViewSwitch.Current.OwesTitle) return;
        waiting = null;
        if (FrontView.Current?.Row?.nounNo == view) host.Command(command, data);
    }

    private void Open(JObject result)
    {
        if ((string?)result["AppId"] is not { Length: > 0 } view) return;
        host.Command("changeSubmodel", view);
        waiting = (string?)result["AppType"] switch
        {
            "model_single" => (view, "searchModel", new JObject { ["ResNo"] = result["SearchNo"], ["ResName"] = result["ResName"] }.ToString(Formatting.None)),
            "acu_single" => (view, "searchACU", $"{result["SearchNo"]}"),
            _ => null,
        };
    }
}
