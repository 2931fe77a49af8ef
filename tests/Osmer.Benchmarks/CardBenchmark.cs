/*
 * Measures two cases on the same still picture: a fresh watcher that must find the card, and one
 * that already has it. Both go through Look, which times a single call of Next. The cards come
 * from the packaged folder, one per file, in a task that is already complete.
 */
using System.Diagnostics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>How long a card takes to be found among all others, and to be followed into the next picture.</summary>
public static class CardBenchmark
{
    public static void Run()
    {
        var folder = Path.Combine("build", "packaged", "ARImage");
        if (!Directory.Exists(folder))
        {
            Console.WriteLine("The cards are measured from the top folder of the project, once they are made.");
            return;
        }

        var files = Directory.GetFiles(folder);
        var cards = Task.FromResult<IReadOnlyList<Card>>([.. files.Select(file => new Card(Path.GetFileNameWithoutExtension(file), file))]);
        var desk = Path.Combine("src", "Features", "Osmer.AugmentedReality", "desk.jpg");
        Measure.Print($"a card found among {files.Length}", 7, 500, () =>
        {
            // Made before Look starts its clock, so building the watcher isn't counted.
            using var fresh = new CardWatcher(new FilmCamera(desk), cards);
            return Look(fresh);
        });
        using var watcher = new CardWatcher(new FilmCamera(desk), cards);
        // This first look finds the card, so that the measured ones only follow it.
        Look(watcher);
        Measure.Print("a card followed into the next picture", 21, 20, () => Look(watcher));
    }

    private static TimeSpan Look(CardWatcher watcher)
    {
        var start = Stopwatch.GetTimestamp();
        return watcher.Next().Card is null ? throw new InvalidOperationException("The card on the desk isn't seen.") : Stopwatch.GetElapsedTime(start);
    }
}
