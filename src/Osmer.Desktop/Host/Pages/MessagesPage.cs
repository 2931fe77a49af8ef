/*
 * Keeps a list of the last messages between host and viewer up to date, and sends typed commands
 * through the host. Refresh hangs on the screens' frame event and rebuilds the list only when the
 * log's count has changed; the list then calls Render for its items.
 */
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Shows the latest messages, the newest on top, and sends a command that is typed in.</summary>
internal sealed class MessagesPage
{
    private const int MostShown = 60;
    private readonly HostApp host;
    private readonly UiInput command;
    private readonly UiList list;
    private List<HostMessage> shown = [];
    /// <summary>
    /// No count is -1, so the first frame fills the list even from an empty log.
    /// </summary>
    private int seen = -1;

    public MessagesPage(UiComponent page, HostScreens screens)
    {
        host = screens.Host;
        command = page.Require<UiInput>("command");
        list = page.Require<UiList>("messages");
        list.ItemRenderer = (index, item) => Render(shown[index], (UiComponent)item);
        command.OnSubmit.Add(Send);
        page.Require<UiButton>("send").OnClick.Add(Send);
        screens.EachFrame += Refresh;
    }

    /// <summary>Called every frame, for many messages may come in one.</summary>
    private void Refresh()
    {
        if (seen == host.Log.Count) return;
        seen = host.Log.Count;
        // With 100 messages it asks for those since 40; below 60 it starts at 0. The array must be
        // replaced before ItemCount is set, because the renderer reads from it.
        shown = [.. host.Log.Since(Math.Max(0, seen - MostShown)).Reverse()];
        list.ItemCount = shown.Count;
    }

    private static void Render(HostMessage message, UiComponent item)
    {
        var name = item.Find<UiText>("texts/name")!;
        name.Text = $"{(message.FromViewer ? "←" : "→")} {message.Name}";
        name.Tag = message.FromViewer ? "T1:6" : "T1:1";
        var data = item.Find<UiText>("texts/data")!;
        data.Text = message.Decoded;
        data.Visible = message.Decoded.Length > 0;
    }

    private void Send()
    {
        // Only the first space parts name and data: 'MarkName my heart' sends MarkName with 'my
        // heart', and a single word goes with empty data.
        var words = command.Text.Trim().Split(' ', 2);
        if (words[0].Length == 0) return;
        host.Command(words[0], words.Length > 1 ? words[1] : "");
        command.SelectAll();
    }
}
