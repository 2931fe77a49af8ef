using System.Numerics;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Scripts;

/// <summary>Presses each button of a view, and tells where the picture is another one once the window has turned there and back, or in a lesson.</summary>
public sealed class StayCommands(UiSystem ui, World world)
{
    /// <summary>What a button opens has buttons of its own, and so on.</summary>
    private const int MostPresses = 2;

    /// <summary>The entries of a list are much alike.</summary>
    private const int EntriesOfList = 3;

    private const int PicturesOfState = 3;
    private const float SecondsBetween = 0.4f;

    /// <summary>Until notices have gone and the body has arrived.</summary>
    private const float CalmSeconds = 3;

    private ScriptRunner runner = null!;
    private string? fault;

    private static RecordPanelController Recorder => RecordPanelController.Instance;

    private static string Lessons => PublicData.instance!.filePath + "Lessons/";

    /// <summary>A button has led out of the view.</summary>
    private bool IsHome => FrontView.Current is null || ui.Panels.Root.Descendants().Any(node => node is { Name: "Screens", IsShown: true });

    public void AddTo(ScriptRunner to)
    {
        runner = to;
        to.Add("stays", line => TryAll(line.Word(0), line.Word(1), line.After(2).Split(", ", StringSplitOptions.RemoveEmptyEntries)));
    }

    /// <summary>
    /// "stays FOLDER VIEW LINE, LINE": begins with the state after these lines of a script. Into the folder go pictures of what is lost, and
    /// a list of all buttons, so that other viewers leave out what they meet again.
    /// </summary>
    private IEnumerator<Step?> TryAll(string folder, string view, string[] begin)
    {
        var states = new Queue<string[]>([begin]);
        (Moments Screen, Moments Body)? untouched = null;
        while (states.TryDequeue(out var state))
        {
            fault = null;
            foreach (var step in Try(Open(view, state))) yield return step;
            if (fault is not null) Console.WriteLine($"LOST\tstate\t{string.Join(", ", state.Prepend(view))}: {fault}");
            if (fault is not null || IsHome) continue;
            var (chosen, body, turned, played) = (new Moments(), new Moments(), new Moments(), new Moments());
            foreach (var step in Look(chosen, body)) yield return step;
            // Only now, for it scrolls the lists.
            if (state.Length < begin.Length + MostPresses)
                foreach (var name in FindNewButtons(Path.Combine(folder, "pressed.txt"))) states.Enqueue([.. state, $"click {name}"]);
            // A question is open, and nothing chosen yet.
            if (ui.Layers.Modal is not null) continue;
            // Where nothing has happened nothing can be lost, and lessons show only the body.
            if (untouched?.Screen.CountOthers(chosen) == 0) continue;
            var hasLesson = untouched?.Body.CountOthers(body) != 0;
            untouched ??= (chosen, body);
            foreach (var size in new[] { "720x1280", "1280x720" })
                foreach (var step in runner.Do("size " + size).Concat(Rest())) yield return step;
            foreach (var step in Look(turned)) yield return step;
            var isLost = Tell("turned", chosen, turned);
            if (!hasLesson) continue;
            if (isLost)
                foreach (var step in Open(view, state)) yield return step;
            foreach (var step in Record().Concat(Open(view)).Concat(Play()).Concat(Look(body: played))) yield return step;
            Recorder.Close();
            Tell("played", body, played);

            bool Tell(string what, Moments before, Moments after)
            {
                var others = before.CountOthers(after);
                var name = $"{string.Join(", ", state.Prepend(view))}: {what}";
                Console.WriteLine(others > 0 ? $"LOST\t{others}\t{name}" : $"same\t{name}");
                if (others > 0) File.WriteAllBytes(Path.Combine(folder, name.Replace('/', '-') + ".png"), Below(before.First, after.First).ToPng());
                return others > 0;
            }
        }
    }

    private static Picture Below(Picture one, Picture other) => new(one.Width, one.Height + other.Height, [.. one.Pixels, .. other.Pixels]);

    private IEnumerable<Step?> Open(string view, params string[] state) =>
        runner.Do("wait 1", $"send changeSubmodel {view}", "expect title 60").Concat(Rest()).Concat(runner.Do(state)).Concat(state.Length > 0 ? Rest() : []);

    /// <summary>What a button opens may be another thing the next time, and the others go on.</summary>
    private IEnumerable<Step?> Try(IEnumerable<Step?> steps)
    {
        using var each = steps.GetEnumerator();
        while (Next()) yield return each.Current;

        bool Next()
        {
            try
            {
                return each.MoveNext();
            }
            catch (ScriptError error)
            {
                fault = error.Message;
                return false;
            }
        }
    }

    /// <summary>Over when nothing has loaded for a while; real time passes only while something does.</summary>
    private IEnumerable<Step?> Rest()
    {
        for (var since = world.Clock.GameTime; world.Clock.GameTime - since < CalmSeconds;)
        {
            runner.WaitsForOutside = Patience.IsLoading;
            if (Patience.IsLoading) since = world.Clock.GameTime;
            yield return null;
        }
    }

    private IEnumerable<Step?> Look(Moments? screen = null, Moments? body = null)
    {
        // A button under the pointer says what it is.
        world.Input.MouseMove(Vector2.Zero);
        for (var i = 0; i < PicturesOfState; i++)
        {
            yield return Step.Seconds(SecondsBetween);
            yield return Step.EndOfFrame;
            screen?.Pictures.Add(world.Screen.Read(withOverlays: true));
            body?.Pictures.Add(world.Screen.Read(withOverlays: false));
        }
    }

    private static IEnumerable<Step?> Record()
    {
        Recorder.ShowRecordPanel(Lessons);
        Recorder.InitRecord();
        yield return Step.Seconds(1);
        Recorder.StopRecord();
        yield return Step.Until(() => !Recorder.HasUnsaved);
        Recorder.Close();
    }

    private IEnumerable<Step?> Play()
    {
        Recorder.ShowPlayPanel(Directory.GetFiles(Lessons, "*.xml").Max(StringComparer.Ordinal)!);
        foreach (var step in Rest()) yield return step;
    }

    /// <summary>What no viewer has pressed yet.</summary>
    private List<string> FindNewButtons(string list)
    {
        var known = File.Exists(list) ? File.ReadLines(list).ToHashSet() : [];
        var found = FindButtons().Where(button => known.Add(button.Path)).ToList();
        File.AppendAllLines(list, found.Select(button => button.Path));
        return found.ConvertAll(button => button.Name);
    }

    /// <summary>All that can be pressed: where it stands in its panel, and the name by which a script presses it.</summary>
    private IEnumerable<(string Path, string Name)> FindButtons()
    {
        ui.Update();
        var listed = new Dictionary<UiObject, int>();
        foreach (var button in ui.Pages.Parent!.Descendants().OfType<UiButton>().Where(IsInSight).ToList())
        {
            var list = WithAbove(button).Skip(1).OfType<UiComponent>().FirstOrDefault(above => above.Scroller is not null);
            if (list is not null && (listed[list] = listed.GetValueOrDefault(list) + 1) > EntriesOfList) continue;
            List<string> names = [.. WithAbove(button).TakeWhile(above => above != FrontView.OwnScene?.UiManager.UIPageRoot).Select(above => above.Name)];
            var point = button.ToRoot(button.Size / 2f) * ui.Scale;
            var calls = Enumerable.Range(1, names.Count).Select(count => string.Join('/', names.Take(count).Reverse())).ToList();
            calls.Insert(1, button.Title);
            if (calls.Find(call => call.Length > 0 && ui.FindPointOf(call) == point) is { } name) yield return (string.Join('/', names) + ' ' + button.Title, name);
        }
    }

    private bool IsInSight(UiObject node) =>
        node.IsShown && WithAbove(node).All(above => above.Enabled) && ui.Pointers.TargetAt(node.ToRoot(node.Size / 2f) * ui.Scale) is { } target && WithAbove(target).Contains(node);

    private static IEnumerable<UiObject> WithAbove(UiObject node)
    {
        for (var at = node; at is not null; at = at.Parent) yield return at;
    }
}
