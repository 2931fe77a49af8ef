using System.Collections.Concurrent;
using Osmer.Content.Decks;

namespace Osmer.Content.Steps;

/// <summary>Writes the decks that come with the viewer, also those with faults.</summary>
internal sealed class DeckStep(Workshop shop) : BuildStep(shop)
{
    private const string WithFaults = "with faults";

    public override void Run()
    {
        var key = KeyOf(Shop.Source("courseware"));
        if (Ledger.Holds("decks", Ledger.CanWrite ? [key] : [key, WithFaults])) return;
        var faults = new ConcurrentBag<string>();
        var files = DeckFiles.Write(Shop.Source("courseware"), Shop.Packaged("courseware"), faults);
        // What has faults is made anew at the next start, and tells them again.
        Ledger.Note("decks", faults.IsEmpty ? key : WithFaults, files);
        Shop.Steps.Warn(faults);
    }
}
