using System.Numerics;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Scripts;

/// <summary>Presses each button of a view, and tells where the picture is another one once the window has turned there and back, or in a lesson.</summary>
public sealed class StayCommands(UiSystem ui, World world)
{
    /// <summary>What a button opens has buttons of its own.</summary>
    private const int MostPresses = 2;

    /// <summary>The more of them show one round of an exercise.</summary>
    private const int PicturesOfState = 3, PicturesOfMovement = 10;

    private const float SecondsBetween = 0.7f;

    /// <summary>Until notices have gone and the body has arrived.</summary>
    private const float CalmSeconds = 3;

    private readonly ButtonsInSight buttons = new(ui);
    private ScriptRunner runner = null!;
    private string folder = "";
    private (Moments Screen, Moments Body)? untouched;

    /// <summary>A line that taps on the body as the view begins; nothing where none is in sight.</summary>
    private string? tap;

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
    private IEnumerator<Step?> TryAll(string into, string view, string[] begin)
    {
        (folder, untouched, tap) = (into, null, null);
        var states = new Queue<string[]>([begin]);
        while (states.TryDequeue(out var state))
        {
            // Buttons that nobody will press any more are left to other states.
            var found = state.Length < begin.Length + MostPresses ? new List<string>() : null;
            using var steps = Try(view, state, found).GetEnumerator();
            while (Next()) yield return steps.Current;
            foreach (var name in found ?? []) states.Enqueue([.. state, $"click {name}"]);
            // What can be done with a part has buttons of its own.
            if (state == begin && tap is not null) states.Enqueue([.. begin, tap]);

            bool Next()
            {
                try
                {
                    return steps.MoveNext();
                }
                catch (ScriptError error)
                {
                    // A button may be there only once. The others go on.
                    Console.WriteLine($"gone\t{NameOf(view, state)}: {error.Message}");
                    return false;
                }
            }
        }
    }

    /// <param name="found">Gets the names of buttons that nobody has pressed yet, if they are wanted.</param>
    private IEnumerable<Step?> Try(string view, string[] state, List<string>? found)
    {
        foreach (var step in Open(view, state)) yield return step;
        if (IsHome) yield break;
        var (chosen, body, turned, played) = (new Moments(), new Moments(), new Moments(), new Moments());
        foreach (var step in Look(chosen, body)) yield return step;
        found?.AddRange(FindNewButtons());
        if (untouched is null) tap = FindTap();
        // A question is open, and nothing chosen yet.
        if (ui.Layers.Modal is not null) yield break;
        // Where nothing has happened nothing can be lost, and lessons show only the body.
        if (untouched?.Screen.CountOthers(chosen) == 0) yield break;
        var hasLesson = untouched?.Body.CountOthers(body) != 0;
        untouched ??= (chosen, body);

        foreach (var size in new[] { "720x1280", "1280x720" })
            foreach (var step in runner.Do("size " + size).Concat(Rest())) yield return step;
        foreach (var step in Look(turned)) yield return step;
        var stays = Compare(chosen, turned, NameOf(view, state) + ", turned");
        if (!hasLesson) yield break;

        if (!stays)
            foreach (var step in Open(view, state)) yield return step;
        foreach (var step in Record().Concat(Open(view)).Concat(Play()).Concat(Look(body: played))) yield return step;
        Recorder.Close();
        Compare(body, played, NameOf(view, state) + ", played");
    }

    private static string NameOf(string view, string[] state) => string.Join(", ", state.Prepend(view));

    private bool Compare(Moments before, Moments after, string name)
    {
        var others = before.CountOthers(after);
        // Where something moves, a tile may move that stood still whenever a picture was taken.
        if (others == 1 && before.IsMoving) others = 0;
        Console.WriteLine(others == 0 ? $"same\t{name}" : $"LOST\t{others}\t{name}");
        if (others == 0) return true;
        var (one, other) = (before.Pictures[0], after.Pictures[0]);
        var both = new Picture(one.Width, one.Height + other.Height, [.. one.Pixels, .. other.Pixels]);
        File.WriteAllBytes(Path.Combine(folder, name.Replace('/', '-') + ".png"), both.ToPng());
        return false;
    }

    private IEnumerable<Step?> Open(string view, params string[] state) =>
        runner.Do("wait 1", $"send changeSubmodel {view}", "expect title 60").Concat(Rest()).Concat(runner.Do(state)).Concat(state.Length > 0 ? Rest() : []);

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
        for (var i = 0; i < PicturesOfState || (i < PicturesOfMovement && (body ?? screen)!.IsMoving); i++)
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
        Recorder.ShowPlayPanel(Directory.GetFiles(Lessons, "*" + RecordDoc.FileEnding).Max(StringComparer.Ordinal)!);
        foreach (var step in Rest()) yield return step;
    }

    /// <summary>As near to the middle of the window as a part is seen.</summary>
    private string? FindTap()
    {
        const int Steps = 12;
        var (camera, size) = (Camera.Main(world), world.Screen.Size);
        var points = from x in Enumerable.Range(1, Steps - 1) from y in Enumerable.Range(1, Steps - 1) select new Vector2(x, y) / Steps * size;
        foreach (var point in points.OrderBy(point => Vector2.Distance(point, size / 2)))
        {
            var isCovered = ui.Pointers.TargetAt(point) is not null;
            if (!isCovered && PartPicker.Find(camera, new(point.X, size.Y - point.Y, 0)) is not null) return $"tap {point.X:0} {point.Y:0}";
        }

        return null;
    }

    private List<string> FindNewButtons()
    {
        var list = Path.Combine(folder, "pressed.txt");
        var known = File.Exists(list) ? OrdinaryFile.ReadAllLines(list).ToHashSet() : [];
        var found = buttons.Find().Where(button => known.Add(button.Place)).ToList();
        File.AppendAllLines(list, found.Select(button => button.Place));
        return found.ConvertAll(button => button.Name);
    }
}
