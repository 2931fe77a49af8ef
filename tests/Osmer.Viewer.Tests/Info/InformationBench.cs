/*
 * Drives the information panel through mouse input and reads back what it shows. The constructor
 * fills both databases of a PartsFixture, hooks the user interface to the viewer and lets the
 * opening of the scene pass. Tests then act with Tap, Click or Send and compare the strings of
 * Texts, Tools, Selected and Told. Reading Told also empties the list of messages, so a test that
 * wants the answer to one action reads it once beforehand.
 */
using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Info;

/// <summary>A body of five balls with the information panel over it, and a person who taps both.</summary>
internal sealed class InformationBench : IDisposable
{
    private readonly UiSystem ui;

    public InformationBench(bool isLandscape = true)
    {
        Body = new PartsFixture(isLandscape: isLandscape);
        // Sizes in pixels, on which the positions in Tap and Click depend.
        Body.World.Screen.Resize(isLandscape ? 1280 : 720, isLandscape ? 720 : 1280);
        // The update of res_classify and the call of Relate below need these tables.
        foreach (var path in Body.Databases) TabContent.Create(path);
        SampleContent.Run(Body.Databases[0], """
            update veva_submodel set sm_description = 'thigh' where sm_name = 'Leg';
            update veva_submodel set sm_description = 'upper arm' where sm_name = 'Arm';
            """);
        // Of the parts, just 'Arm' gets an English row here, and tests of the language count on
        // that difference.
        SampleContent.Run(Body.Databases[1], """
            insert into veva_submodel (sm_name, sm_ch_name, sm_en_name, sm_description) values ('Arm', 'Humerus', 'Humerus', 'The upper arm');
            update res_classify set res_fy_name = 'Overview' where res_fy_id = 190;
            """);
        // Gives 'Leg' a place text under 401 and a video under 203. Both numbers are among the
        // classifications that TabContent.Create has inserted.
        TabContent.Relate(Body.Databases[0], "Leg", "1, '', 'in the thigh', '', 401, 'text'", "2, 'Walking', 'http://v/1', '', 203, 'video'");
        ui = UiSystem.Of(Body.World);
        Body.Scenes.Viewer.Context.Neighbours.PointerOverUi = new PointerOverUi(ui);
        Settle();
    }

    public PartsFixture Body { get; }

    /// <summary>What a person can read on the panel.</summary>
    public string Texts
    {
        get
        {
            // A test may change the language and read at once with no frame between, so the pages
            // are brought up to date first.
            ui.Update();
            return string.Join('|', Panel.Descendants().OfType<UiText>().Where(text => text.IsShown && text.Text.Length > 0).Select(text => text.Text));
        }
    }

    /// <summary>The buttons of the tool menu that can be pressed.</summary>
    public string Tools
    {
        get
        {
            ui.Update();
            return string.Join(' ', Component("3D_L").Descendants().OfType<UiButton>().Where(IsUsable).Select(button => button.Name));
        }
    }

    /// <summary>The buttons that are on.</summary>
    public string Selected => string.Join(' ', Panel.Descendants().OfType<UiButton>().Where(button => button.IsShown && button.Selected).Select(button => button.Name));

    /// <summary>What the host was told since the last time.</summary>
    public string Told
    {
        get
        {
            // A message without data is told by its bare name, one with data by its name followed
            // directly by the JSON.
            var told = string.Join(' ', Body.Host.Messages.Select(message => $"{message["name"]}{(message["data"] is { HasValues: true } data ? Json.Write(data) : "")}"));
            Body.Host.Messages.Clear();
            return told;
        }
    }

    /// <summary>
    /// Looked up at each use, so it is also found after OpenAgain.
    /// </summary>
    private UiComponent Panel => Component("DetailLeftMenu");

    /// <summary>Opens the body once more, with the functions that are there now.</summary>
    public void OpenAgain()
    {
        Body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        Settle();
    }

    public void Tap(string? part)
    {
        // Null means a press beside the body. Input counts y from the bottom, so 700 lies near the
        // top edge of the landscape window.
        if (part is not null) Body.Tap(part);
        else Press(new Vector2(1000, 700));
        Body.Rest();
    }

    /// <summary>
    /// Several presses follow each other without a rest between them, which makes two of them a
    /// double tap.
    /// </summary>
    public void Click(string name, int times = 1)
    {
        var point = ui.FindPointOf(name) ?? throw new InvalidOperationException($"There is no '{name}' among {Texts}.");
        // The user interface counts y from the top and the input from the bottom: in a window 720
        // high, 20 becomes 700.
        for (var i = 0; i < times; i++) Press(point with { Y = Body.World.Screen.Height - point.Y });
        Body.Rest();
    }

    /// <summary>
    /// Goes straight to the functions of the view, past mouse and panel.
    /// </summary>
    public void Send(FunctionID target, SceneMessageCMD command, object? parameter = null) =>
        Body.View.SendMessageInModelView(Body.View.Id, target, command, parameter);

    public void Dispose() => Body.Dispose();

    /// <summary>Pages take no clicks in the first second of a scene.</summary>
    private void Settle()
    {
        for (var i = 0; i < 3; i++) Body.Rest();
        // Drops what the opening has told the host, so that Told starts empty.
        Body.Host.Messages.Clear();
    }

    private static bool IsUsable(UiObject button)
    {
        // One disabled, hidden or untouchable ancestor is enough to make a button unusable.
        for (var node = button; node is not null; node = node.Parent)
            if (!node.Enabled || !node.Visible || !node.Touchable) return false;
        return true;
    }

    /// <summary>
    /// Takes the last match by prefix and throws if there is none.
    /// </summary>
    private UiComponent Component(string name) => ui.Pages.Descendants().OfType<UiComponent>().Last(component => component.Name.StartsWith(name));

    private void Press(Vector2 point)
    {
        var input = Body.World.Input;
        // Frames run after each step, so that moving, pressing and releasing are seen one after
        // the other.
        input.MouseMove(point);
        Body.Scenes.Viewer.Frames();
        input.MouseDown(MouseButton.Left);
        Body.Scenes.Viewer.Frames();
        input.MouseUp(MouseButton.Left);
        Body.Scenes.Viewer.Frames();
    }
}
