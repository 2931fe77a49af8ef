using Osmer.Content.Figures;

namespace Osmer.Content.Steps;

/// <summary>Writes the measures and the own parts of other figures than the man.</summary>
internal sealed class FigureStep(Workshop shop) : BuildStep(shop)
{
    public override void Run()
    {
        string figures = Figure.FolderIn(Shop.Sources), body = Shop.Source("body"), key = KeyOf(body, figures), product = "figures " + Shop.Level.Name;
        if (Ledger.Holds(product, key)) return;
        var files = Described.By("content/figures", () => Figure.Write(figures, body, Shop.Level, Shop.Output("cache", "figures"), Shop.Packaged("models", Shop.Level.Name)));
        Ledger.Note(product, key, files);
    }
}
