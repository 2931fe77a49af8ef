/*
 * Runs a content server on a fresh temporary folder beside the viewer's body fixture and points
 * the viewer's server addresses at it. A test opens dialogs through Run or Press, fills them in
 * through Save, and then reads with Stored what the server has left in the folder. Waiting is done
 * by letting the fixture's scenes run on until a condition holds. The constructor wires the server
 * in before it calls Api.Init, and DisposeAsync takes the parts down again.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Ui;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Marks;

/// <summary>The body of five balls with a server beside it, and a person who fills in its dialogs.</summary>
internal sealed class MarksBench : IAsyncDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-marks-").FullName;

    public MarksBench(bool isLandscape = true)
    {
        Body = new PartsFixture(isLandscape: isLandscape, moreRows: "insert into veva_noun (id, nounNo, nounName, sceneType, is_delete) values (12, 'PLAIN', 'plain', 'PLAIN', 'n');");
        // Port 0 leaves the choice of a free port to the system, so the address has to be read
        // from the running server.
        Server = new Server(folder, port: 0);
        Body.Scenes.Viewer.Context.Servers = ServerAddresses.Within(Server.Address, Server.Client);
        Body.Scenes.Viewer.Context.Neighbours.PointerOverUi = new PointerOverUi(Ui);
        Api.Init();
    }

    public PartsFixture Body { get; }
    public Server Server { get; }
    public UiSystem Ui => UiSystem.Of(Body.World);

    public List<JObject> Stored(string file) =>
        File.Exists(Path.Combine(folder, file)) ? [.. Json.Parse(File.ReadAllText(Path.Combine(folder, file))).OfType<JObject>()] : [];

    /// <summary>
    /// Panels come after pages in the search, so of several shown nodes with one name a panel's
    /// wins. With no match, Last throws.
    /// </summary>
    public T Find<T>(string name) where T : UiObject => Ui.Pages.Descendants().Concat(Ui.Panels.Root.Descendants()).OfType<T>().Last(node => node.Name == name && node.IsShown);

    public void Run(IEnumerator<Step?> steps)
    {
        var routine = Tick.StartTasklingInvoke(steps);
        Body.Scenes.WaitFor(() => routine.IsDone);
    }

    /// <summary>Fills the save dialog in and presses its button; whether the mark was saved.</summary>
    public bool Save(string title, string note)
    {
        (Find<UiInput>("TitleInputField").Text, Find<UiInput>("NoteInputField").Text) = (title, note);
        // The button is held in a variable because a successful save disposes of it. An enabled
        // button after the wait means that the dialog stayed open.
        var button = Find<UiButton>("BtnSave");
        button.Click();
        Body.Scenes.WaitFor(() => button.IsDisposed || button.Enabled);
        return button.IsDisposed;
    }

    /// <summary>Presses a point of the screen, in pixels from the bottom left.</summary>
    public void Press(Vector2 point)
    {
        Body.World.Input.MouseMove(point);
        // A frame passes before the press, so that the pointer is already at its new place when
        // the button goes down.
        Body.Scenes.Viewer.Frames();
        Body.World.Input.MouseDown(MouseButton.Left);
        Body.Scenes.Viewer.Frames(2);
        Body.World.Input.MouseUp(MouseButton.Left);
        Body.Rest();
    }

    public async ValueTask DisposeAsync()
    {
        Body.Dispose();
        // The folder goes last, as the server works in it until it is disposed of.
        await Server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}
