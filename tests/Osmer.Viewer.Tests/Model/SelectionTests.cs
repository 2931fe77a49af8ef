using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class SelectionTests : IDisposable
{
    private readonly PartsFixture body = new();

    public void Dispose() => body.Dispose();

    [Fact]
    public void A_tap_lights_a_part_and_tells_the_host_and_a_tap_beside_it_clears_it()
    {
        body.Host.Messages.Clear();
        body.Tap("Leg");
        Assert.Equal("Arm Leg* Rib Head_1 Head_2", body.Looks);
        var told = Assert.Single(body.Host.Messages);
        Assert.Equal("model", (string?)told["name"]);
        Assert.Equal("""{"ModelName":"Leg","English":"Femur","Chinese":"80A1_9AA8"}""", Json.Write(told["data"]));
        body.Rest();
        body.Tap(null);
        Assert.Equal("Arm Leg Rib Head_1 Head_2", body.Looks);
        Assert.Single(body.Host.Messages);
    }

    [Theory]
    [InlineData("Arm Leg Arm")]
    [InlineData("Arm blank Leg blank")]
    [InlineData("Arm HideOthers CancelHideOthers Hide CancelHide")]
    [InlineData("Arm HideOthers Transparent Leg blank")]
    [InlineData("Arm TransparentOthers Leg blank Rib Transparent blank Rib Hide")]
    [InlineData("Arm Transparent Hide CancelHide Leg")]
    [InlineData("multi Arm Leg Rib HideOthers single Leg")]
    [InlineData("Arm multi Leg Leg Transparent Rib single blank")]
    [InlineData("Arm multi single Leg multi Arm TransparentOthers Head_1 single")]
    [InlineData("Head_1 HideOthers multi Arm CancelHideOthers")]
    public void Undo_brings_back_what_was_and_redo_what_came(string steps)
    {
        var history = new List<string> { Now() };
        foreach (var step in steps.Split(' '))
        {
            Do(step);
            if (Now() != history[^1]) history.Add(Now());
        }

        for (var round = 0; round < 2; round++)
        {
            for (var i = history.Count - 2; i >= 0; i--)
            {
                Undo();
                Assert.Equal(history[i], Now());
            }

            foreach (var state in history.Skip(1))
            {
                Redo();
                Assert.Equal(state, Now());
            }
        }
    }

    private string Now()
    {
        var selection = body.View.SelectManager.GetCurrentSelectionInformation()!;
        return $"{body.Looks} [{body.Selected}] {selection.State} {selection.MultiSelectFlag}";
    }

    private void Do(string step)
    {
        if (step == "blank") body.Send(SceneMessageCMD.CancelSelect);
        else if (step is "multi" or "single") body.Send(SceneMessageCMD.SetMultiSelectionMode, step == "multi");
        else if (Enum.TryParse<OsmerSelectType>(step, out var command)) body.Send(SceneMessageCMD.SelectionModelOperator, command);
        else body.Send(SceneMessageCMD.ModelClick, step);
    }

    private void Undo() => body.View.SendMessageInModelView(body.View.Id, FunctionID.Record, SceneMessageCMD.ExecuteUndoCmd);

    private void Redo() => body.View.SendMessageInModelView(body.View.Id, FunctionID.Record, SceneMessageCMD.ExecuteRedoCmd);
}
