namespace Osmer.Content.Steps;

/// <summary>Writes the texts of the interface, a file for each language.</summary>
internal sealed class LanguageStep(Workshop shop) : BuildStep(shop)
{
    public const string Product = "languages";

    public override void Run()
    {
        var key = KeyOf(Shop.Source("languages"));
        if (!Ledger.Holds(Product, key))
            Ledger.Note(Product, key, LanguageFiles.Write(Shop.Source("languages"), "content/languages", Shop.Packaged("LanguageConfig")));
    }
}
