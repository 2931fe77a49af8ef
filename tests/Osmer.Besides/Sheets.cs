/*
 * Compares the pictures that the folders before and today hold under the same name, and writes
 * index.html and numbered sheets beside those folders. Write drives it all: Measure decodes each
 * pair and ranks those that differ, Show splits a ranked group into sheets, and Draw paints one
 * sheet. The page text and the sheet number are shared and only grow, so one object serves one
 * call of Write. The pictures must be complete before that call.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using SkiaSharp;

namespace Osmer.Besides;

/// <summary>Lays the pictures of two versions side by side, what changed most first, on a page that a browser shows.</summary>
internal sealed class Sheets(string folder)
{
    /// <summary>Six pairs a sheet, each picture large enough to judge.</summary>
    private const int Columns = 2, Rows = 3, Width = 476, Height = 330, Line = 22, Gap = 2;

    private static readonly string[] Versions = ["before", "today"];

    private readonly StringBuilder page = new();
    private int sheets;

    /// <param name="revision">What the earlier version is called.</param>
    public void Write(string revision, IReadOnlyList<string> failures)
    {
        page.AppendLine($$"""
            <!doctype html><meta charset="utf-8"><title>Before and today</title>
            <style>body { background: #222; color: #ddd; font: 16px sans-serif; margin: 1em } a { color: #9cf } img { max-width: 100%; display: block; margin-top: 1.5em }</style>
            <h1>Before and today</h1><p>Before: {{WebUtility.HtmlEncode(revision)}}</p>
            """);
        if (failures.Count > 0) page.AppendLine($"<h2>Failed</h2><ul>{string.Concat(failures.Select(failure => $"<li>{WebUtility.HtmlEncode(failure)}</li>"))}</ul>");
        var changes = Measure();
        // A spot goes here even if it belongs to a state, and the two filters below leave it out,
        // so each change is shown once.
        Show("Changed in one place", changes.FindAll(change => change.IsSpot));
        Show("States within views, and slides", changes.FindAll(change => !change.IsSpot && change.IsState));
        Show("Changed as a whole", changes.FindAll(change => !change.IsSpot && !change.IsState));
        File.WriteAllText(Path.Combine(folder, "index.html"), page.ToString());
        Console.WriteLine($"{changes.Count} pictures differ; {failures.Count} views or states failed.");
        foreach (var failure in failures) Console.WriteLine($"  {failure}");
    }

    /// <summary>What changed most comes first. Pictures of one scene often show the same change, so each further one counts less.</summary>
    private List<Change> Measure()
    {
        // Two threads add to it at a time, and the order they leave is undone by the sorting
        // below.
        var changes = new ConcurrentBag<Change>();
        // A picture that only one version has can't be compared and is passed over without a word.
        var names = Directory.GetFiles(Path.Combine(folder, Versions[1])).Select(Path.GetFileNameWithoutExtension).OfType<string>().Where(name => File.Exists(FileOf(Versions[0], name)));
        Parallel.ForEach(names, new ParallelOptions { MaxDegreeOfParallelism = 2 }, name =>
        {
            using SKBitmap before = SKBitmap.Decode(FileOf(Versions[0], name)), today = SKBitmap.Decode(FileOf(Versions[1], name));
            if (Change.Measure(name, before, today) is { } change) changes.Add(change);
        });
        // Within a scene the weight shrinks by a fifth with each rank: 10, 9 and 8 become 10, 7.2
        // and 5.12, so another scene's 8 comes second. Spots are ranked apart from the rest
        // because they are shown under their own title, where a whole change mustn't push them
        // down.
        return
        [
            .. changes.GroupBy(change => (change.Scene, change.IsSpot))
                .SelectMany(scene => scene.OrderByDescending(change => change.Weight).Select((change, index) => (Change: change, Weight: change.Weight * Math.Pow(0.8, index))))
                .OrderByDescending(pair => pair.Weight).Select(pair => pair.Change),
        ];
    }

    private void Show(string title, List<Change> changes)
    {
        if (changes.Count == 0) return;
        page.AppendLine($"<h2>{title}</h2>");
        foreach (var pairs in changes.Chunk(Columns * Rows))
        {
            // The number runs on from one title to the next, or a later group would overwrite the
            // sheets of an earlier one.
            var name = $"sheet{++sheets:00}.png";
            Draw(Path.Combine(folder, name), pairs);
            page.AppendLine($"<img src='{name}'>Full size: " + string.Join(", ", pairs.Select(pair =>
                pair.Name + string.Concat(Versions.Select(version => $" <a href='{version}/{pair.Name}.png'>{version}</a>")))));
        }
    }

    private void Draw(string file, Change[] pairs)
    {
        // The division rounds up, so five pairs get three rows: 1920 pixels wide and 3 * 352 =
        // 1056 high. A last sheet with fewer pairs is just shorter.
        using var surface = SKSurface.Create(new SKImageInfo(Columns * 2 * (Width + 2 * Gap), (pairs.Length + Columns - 1) / Columns * (Height + Line)));
        using var font = new SKFont(SKTypeface.Default, 15);
        using var yellow = new SKPaint { Color = SKColors.Yellow, IsAntialias = true };
        surface.Canvas.Clear(SKColors.Black);
        foreach (var (i, pair) in pairs.Index())
        {
            // Pairs fill a row before the next begins: the fourth, with i = 3, starts at x = 960
            // and y = 352.
            var (x, y) = (i % Columns * 2 * (Width + 2 * Gap), i / Columns * (Height + Line));
            surface.Canvas.DrawText($"{pair.Name}: before | today   {pair.Share:0.0} %", x + 4, y + 16, SKTextAlign.Left, font, yellow);
            foreach (var version in Versions)
            {
                using var picture = SKImage.FromEncodedData(FileOf(version, pair.Name));
                surface.Canvas.DrawImage(picture, pair.Part(Width, Height), SKRect.Create(x, y + Line, Width, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
                // The second picture starts 478 pixels after the first and ends at 954 of the
                // pair's 960, which leaves a wider gap between pairs than within one.
                x += Width + Gap;
            }
        }

        using var sheet = surface.Snapshot();
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    private string FileOf(string version, string name) => Path.Combine(folder, version, name + ".png");
}
