using System.Numerics;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Scripts;

/// <summary>Lets a script click a control by its name or path, wherever it stands, and look whether all words can be read.</summary>
public sealed class UiCommands(UiSystem ui, World world, InputCommands input)
{
    private const float PatienceSeconds = 15;

    public void AddTo(ScriptRunner runner)
    {
        runner.Add("click", line => Click(runner, line.Rest.Trim()));
        runner.Add("check", _ => Check());
    }

    private void Check()
    {
        if (ScreenCheck.Find(ui).ToList() is [_, ..] faults) throw new ScriptError(string.Join('\n', faults));
    }

    private IEnumerator<Step?> Click(ScriptRunner runner, string name)
    {
        var patience = new Patience(world, PatienceSeconds);
        Vector2? point = null, before;
        // A panel may still be on its way, or sliding in: a tap on where the control was a frame ago would miss it. A veil would take the tap.
        runner.WaitsForOutside = true;
        do
        {
            before = point;
            yield return null;
            point = ui.FindPointOf(name);
        }
        while ((point is null || point != before || LoadingManager.IsVeiled || !ui.Pointers.TakesClick(point.Value)) && !patience.IsOver());

        runner.WaitsForOutside = false;
        if (point is not { } place) throw new ScriptError($"there is no control '{name}' to click");
        using var tap = input.Tap(new Vector2(place.X, world.Screen.Height - place.Y));
        while (tap.MoveNext()) yield return tap.Current;
    }
}
