namespace Osmer.Content.Steps;

/// <summary>Writes the texts of the interface, a file for each language.</summary>
internal sealed class LanguageStep(Workshop shop) : BuildStep(shop)
{
    public override void Run()
    {
        var key = KeyOf(Shop.Source("languages"));
        if (!Ledger.Holds("languages", key))
            Ledger.Note("languages", key, LanguageFiles.Write(Shop.Source("languages"), "content/languages", Shop.Packaged("LanguageConfig")));
    }
}
