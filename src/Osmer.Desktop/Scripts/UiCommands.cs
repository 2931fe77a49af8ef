using System.Numerics;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop.Scripts;

/// <summary>Lets a script click a control by its name or path, wherever it stands.</summary>
public sealed class UiCommands(UiSystem ui, World world, InputCommands input)
{
    private const double Patience = 5;

    public void AddTo(ScriptRunner runner) => runner.Add("click", line => Click(line.Rest.Trim()));

    private IEnumerator<Step?> Click(string name)
    {
        var until = world.Clock.GameTime + Patience;
        Vector2? point;
        // A panel may still be on its way.
        while ((point = ui.FindPointOf(name)) is null && world.Clock.GameTime < until) yield return null;
        if (point is not { } place) throw new ScriptError($"there is no control '{name}' to click");
        yield return null;
        using var tap = input.Tap(new Vector2(place.X, world.Screen.Height - place.Y));
        while (tap.MoveNext()) yield return tap.Current;
    }
}
