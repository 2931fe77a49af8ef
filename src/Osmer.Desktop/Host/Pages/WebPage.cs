/*
 * Wires the page's buttons to the socket link and to the web interface's senders, then refreshes
 * the page each frame from the link's state. Names and actions stand in one table, from which both
 * the click handlers and the enabling of the buttons follow.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Web;

namespace Osmer.Desktop.Host;

/// <summary>Lets a developer play the web page, and shows what comes back.</summary>
internal sealed class WebPage
{
    private readonly SocketTest link = SocketTest.instance!;

    public WebPage(UiComponent page, HostScreens screens)
    {
        page.Require<UiButton>("btn").OnClick.Add(link.btn);
        page.Require<UiButton>("connServer").OnClick.Add(link.connServer);
        // Read when SendMuscles is clicked; the cast drops the fraction, so 2.9 goes out as "2".
        var layer = page.Require<UiSlider>("layer");
        (string Name, Action<MessageToWebInterface> Send)[] senders =
        [
            ("sendMSG", _ => link.Send()),
            ("SendPart", web => web.SendPart()),
            ("SendPart2", web => web.SendPart2()),
            ("RemoveSimpleModel", web => web.RemoveSimpleModel()),
            ("RemoveAll", web => web.RemoveAll()),
            ("SendLayer", web => web.SendLayer()),
            ("SendLayers", web => web.SendLayers()),
            ("SendMuscles", web => web.SendMessageToWeb(new JObject
            {
                ["command"] = WebCommand.SET_SYSTEM_LAYER,
                ["photoname"] = "Muscles",
                ["photoShow"] = $"{(int)layer.Value}",
            })),
        ];
        var buttons = Array.ConvertAll(senders, sender => page.Require<UiButton>(sender.Name));
        // The interface is looked up at each click, not when the page is built.
        foreach (var (button, sender) in buttons.Zip(senders)) button.OnClick.Add(() => sender.Send(MessageToWebInterface.Instance!));
        var heard = page.Require<UiText>("heard");
        screens.EachFrame += () =>
        {
            // The buttons "btn" and "connServer" aren't in the table, so they stay usable without
            // a connection.
            foreach (var button in buttons) button.Enabled = link.IsConnected;
            // Joins indented lines and a closing brace to the line before, so that a message of
            // JSON over three lines becomes one, such as { "a": 1 }. Other line breaks still part
            // the messages.
            var lines = link.recvStr.Replace("\n ", " ").Replace("\n}", " }").Split('\n');
            heard.Text = string.Join('\n', lines.Select(line => string.Join(' ', line.Split(' ', StringSplitOptions.RemoveEmptyEntries))));
        };
    }
}
