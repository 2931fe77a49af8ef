/*
 * Tests undo and redo through a small body fixture, which runs words such as "Arm Leg undo" as
 * steps on named parts. Most cases send commands to the record function of the view and then read
 * which part is selected or which buttons show. The last case drives RecordManager directly over a
 * fake snapshot store, where a scene is only a letter. Each test gets its own fixture and disposes
 * of it.
 */
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class RecordFunctionTests : IDisposable
{
    private readonly PartsFixture body = new();

    public void Dispose() => body.Dispose();

    /// <summary>
    /// With "Leg" selected, an undo while the pen is in use must leave the body alone. Only after
    /// CloseTeach does the same word step back to "Arm".
    /// </summary>
    [Fact]
    public void The_strokes_of_the_pen_have_a_history_of_their_own()
    {
        body.Do("Arm Leg");
        Record(FunctionID.TeachPen, "2DPen", "first");
        Record(FunctionID.TeachPen, "3DPen", "not kept");
        body.Do("undo");
        Assert.Equal("Leg", body.Selected);

        Send(SceneMessageCMD.CloseTeach);
        body.Do("undo");
        Assert.Equal("Arm", body.Selected);
        // Once teaching is open again, neither undo nor redo reaches the body, so "Arm" stays.
        Send(SceneMessageCMD.OpenTeach);
        body.Do("undo redo");
        Assert.Equal("Arm", body.Selected);
        body.Do("Rib redo");
        Assert.Equal("Rib", body.Selected);
    }

    [Fact]
    public void The_buttons_show_what_can_be_undone_and_redone()
    {
        Assert.Equal((false, false), Buttons());
        body.Do("Arm Leg undo");
        Assert.Equal((true, true), Buttons());
        body.Do("undo");
        Assert.Equal((false, true), Buttons());
        Send(SceneMessageCMD.Reset);
        Assert.Equal((false, false), Buttons());
    }

    [Fact]
    public void After_augmented_reality_the_steps_on_the_body_can_be_undone()
    {
        body.Do("Arm Leg");
        body.View.SendMessageInModelView(FunctionID.ARSlam, FunctionID.All, SceneMessageCMD.CloseOtherFunction);
        Assert.True(Buttons().Undo);
    }

    [Fact]
    public void The_older_views_go_back_through_whole_scenes()
    {
        var scene = new Snapshots();
        body.Scenes.Viewer.Context.Neighbours.Snapshots = scene;
        var record = body.Scenes.Viewer.Root.AddComponent<RecordManager>();
        // Each pass saves first and changes the letter afterwards, so A, B and C are saved while D
        // is only current. Back therefore lands on C.
        foreach (var next in "BCD")
        {
            record.SaveRecord();
            scene.Now = $"{next}";
        }

        Assert.Equal((true, "C"), (record.Back(), scene.Now));
        record.SetRecordManagerActive(false);
        record.SaveRecord();
        // The tuple is evaluated from left to right, so Back has run before Now is read.
        Assert.Equal((false, "C"), (record.Back(), scene.Now));
    }

    private (bool Undo, bool Redo) Buttons()
    {
        var panel = body.View.Scene.UiManager.UIPageRoot!.Descendants().ToList();
        // Single throws when a button is missing or its name occurs twice, so a renamed node fails
        // here and isn't read as hidden.
        return (panel.Single(node => node.Name == "Previous").Visible, panel.Single(node => node.Name == "Next step").Visible);
    }

    private void Record(FunctionID id, string type, string data) => Send(SceneMessageCMD.RecordOneEvent, new EventRecord((int)id, type, data));

    private void Send(SceneMessageCMD command, object? parameter = null) =>
        body.View.SendMessageInModelView(body.View.Id, FunctionID.Record, command, parameter);

    private sealed class Snapshots : ISnapshots
    {
        public string Now { get; set; } = "A";

        public string SaveShot() => Now;

        public void RevertShot(string shot, bool movesBody) => Now = shot;
    }
}
