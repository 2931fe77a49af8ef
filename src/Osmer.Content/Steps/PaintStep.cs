using Osmer.Content.Areas;

namespace Osmer.Content.Steps;

/// <summary>Paints the pictures of the areas on bones and skin.</summary>
internal sealed class PaintStep(Workshop shop, BodyInWork body, AreasInWork areas, CancellationToken cancel) : BuildStep(shop)
{
    public override void Run()
    {
        string key = KeyOf([Shop.Source("body"), .. AreaSubjects.Sources(Shop.Sources)]), product = "pictures " + Shop.Level.Name;
        if (!Ledger.Holds(product, key)) Ledger.Note(product, key, areas.Subjects.Paint(body.Parts, Shop.Packaged(), Shop.Level, cancel));
    }
}
