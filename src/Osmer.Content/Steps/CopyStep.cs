using Osmer.Engine;

namespace Osmer.Content.Steps;

/// <summary>Copies files that the viewer reads as they are.</summary>
internal sealed class CopyStep(Workshop shop, string product, string folder, string into) : BuildStep(shop)
{
    public override void Run()
    {
        var key = KeyOf(folder);
        if (Ledger.Holds(product, key)) return;
        var files = new List<string>();
        foreach (var file in OrdinaryFile.AllIn(folder))
        {
            files.Add(Shop.Packaged(into, Path.GetRelativePath(folder, file)));
            SafeFile.Write(files[^1], copy => copy.Write(OrdinaryFile.ReadAllBytes(file)));
        }
        Ledger.Note(product, key, files);
    }
}
