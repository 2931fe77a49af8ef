using Osmer.Engine;

namespace Osmer.Content.Steps;

/// <summary>Copies files that the viewer reads as they are. What is built is handed on, so no link brings in files that aren't part of the content.</summary>
internal sealed class CopyStep(Workshop shop, string product, string folder, string into) : BuildStep(shop)
{
    public override void Run()
    {
        if (OrdinaryFile.IsBehindLink(Shop.Sources, Path.Combine(folder, "any"))) throw Fault(folder, "expected a folder, found a link to one");
        var key = KeyOf(folder);
        if (Ledger.Holds(product, key)) return;
        var files = new List<string>();
        foreach (var file in OrdinaryFile.AllIn(folder))
        {
            var own = OrdinaryFile.Within(Shop.Sources, Path.GetRelativePath(Shop.Sources, file)) ?? throw Fault(file, "expected a file, found a link that leads out of the content");
            files.Add(Shop.Packaged(into, Path.GetRelativePath(folder, file)));
            SafeFile.Write(files[^1], copy => copy.Write(OrdinaryFile.ReadAllBytes(own)));
        }
        Ledger.Note(product, key, files);
    }

    private ContentException Fault(string path, string fault) => new($"content/{Path.GetRelativePath(Shop.Sources, path)}: {fault}");
}
