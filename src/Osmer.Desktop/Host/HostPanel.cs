using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>The screens of the host app, as plain as can be: open a view, go back, change settings, read the messages. F1 opens it.</summary>
public sealed class HostPanel
{
    private const string Package = "host";
    private const int AboveAll = 100000;

    /// <summary>The pages that the viewer asks for.</summary>
    private static readonly Dictionary<string, int> Requests = new() { ["SearchModel"] = 0, ["BackHome"] = 0, ["ClickModelLibBack"] = 0, ["Setting"] = 1, ["showHelp"] = 3 };

    private readonly UiSystem ui;
    private readonly World world;
    private readonly HostApp host;
    private UiComponent? panel;
    private MessagesPage? messages;
    private int page;

    /// <param name="hasHandle">Whether a button on the screen opens it too.</param>
    public HostPanel(UiSystem ui, World world, HostApp host, bool hasHandle)
    {
        this.ui = ui;
        this.world = world;
        this.host = host;
        world.InputReady += OnFrame;
        host.Log.Added += Answer;
        if (hasHandle) Put("Handle", AboveAll).OnClick.Add(Toggle);
    }

    private void Answer(HostMessage message)
    {
        if (!message.FromViewer || !Requests.TryGetValue(message.Name, out var wanted)) return;
        page = wanted;
        // The viewer is still in the middle of telling it.
        world.MainThread.Post(Reopen);
    }

    private void Toggle()
    {
        if (panel is null) Open();
        else Close();
    }

    private void Open()
    {
        panel = Put("HostPanel", AboveAll + 1);
        var pages = panel.GetController("Page")!;
        pages.SelectedIndex = page;
        pages.OnChanged.Add(() => page = pages.SelectedIndex);
        OnClick("close", Close);
        OnClick("back", () => Command("back", ""));
        OnClick("home", GoHome);
        _ = new ViewsPage(panel, number => Command("changeSubmodel", number));
        _ = new SettingsPage(panel, host, Reopen);
        messages = new MessagesPage(panel, host);
    }

    private void Close()
    {
        panel?.Dispose();
        panel = null;
        messages = null;
    }

    private void Reopen()
    {
        Close();
        Open();
    }

    /// <summary>Gives a command whose effect is worth seeing.</summary>
    private void Command(string name, string data)
    {
        Close();
        host.Command(name, data);
    }

    /// <summary>Nothing is open any more, so the person chooses what comes next.</summary>
    private void GoHome()
    {
        Command("HomeBack", "");
        page = 0;
        Open();
    }

    private void OnFrame()
    {
        if (world.Input.KeyPressed(Key.F1)) Toggle();
        messages?.Refresh();
    }

    private UiComponent Put(string item, int order)
    {
        var made = ui.Packages.Create(Package, item);
        made.SortingOrder = order;
        ui.Panels.Root.AddChild(made);
        return made;
    }

    private void OnClick(string button, Action action) =>
        panel!.Descendants().OfType<UiButton>().First(found => found.Name == button).OnClick.Add(action);
}
