using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Steps;

/// <summary>Writes the part sets of the body, the files that views download, and the catalogue of all parts.</summary>
internal sealed class BodyStep(Workshop shop, AreasInWork areas) : BuildStep(shop)
{
    public static string ProductAt(string level) => "body " + level;

    public override void Run()
    {
        var downloads = Shop.Source("tables", Bundles.Table + ".csv");
        string description = KeyOf([Shop.Source("body"), downloads, .. AreaSubjects.Sources(Shop.Sources)]), product = ProductAt(Shop.Level.Name);
        if (Ledger.Holds(product, description)) return;
        // They would else keep one core busy when all others have finished.
        Task.Run(() => areas.Subjects.BuildAlone(areas.Store));
        var parts = areas.PartsAndAids();
        var files = new List<string>();
        foreach (var set in parts.GroupBy(part => part.Set))
        {
            files.Add(Shop.Model(set.Key));
            GlbWriter.Write(files[^1], [.. set]);
        }
        // Both levels share the tables; sizes differ by a hair, and must not make them differ.
        var catalogue = BodyCatalogue.Of(description, parts, PartNames.Read(Shop.Source("body")).Groups);
        if (BodyCatalogue.Read(Shop.Catalogue)?.Description != description) catalogue.Write(Shop.Catalogue);
        files.AddRange(Bundles.Write(Shop.Packaged("download"), Table.Open($"content/tables/{Bundles.Table}.csv", downloads), parts, catalogue));
        Ledger.Note(product, description, files);
    }
}
