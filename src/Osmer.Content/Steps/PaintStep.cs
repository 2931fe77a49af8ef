/*
 * Paints the area pictures for one level of detail, asking for the shared body only when the
 * ledger doesn't hold their key.
 */
using Osmer.Content.Areas;

namespace Osmer.Content.Steps;

/// <summary>Paints the pictures of the areas on bones and skin.</summary>
internal sealed class PaintStep(Workshop shop, BodyInWork body, AreasInWork areas, bool besideViewer, CancellationToken cancel) : BuildStep(shop)
{
    public override void Run()
    {
        string key = KeyOf([Shop.Source("body"), .. AreaSubjects.Sources(Shop.Sources)]), product = "pictures " + Shop.Level.Name;
        if (Ledger.Holds(product, key)) return;
        // Beside the viewer half the cores are used, 8 giving 4 and 1 still giving 1; otherwise -1
        // sets no limit.
        var cores = new ParallelOptions { MaxDegreeOfParallelism = besideViewer ? Math.Max(1, Environment.ProcessorCount / 2) : -1, CancellationToken = cancel };
        Ledger.Note(product, key, areas.Subjects.Paint(body.Parts, Shop.Packaged(), Shop.Level, cores));
    }
}
