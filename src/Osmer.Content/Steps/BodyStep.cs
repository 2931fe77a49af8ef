using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Steps;

/// <summary>Writes the part sets of the body, the files that views download, and the catalogue of all parts.</summary>
internal sealed class BodyStep(Workshop shop, AreasInWork areas) : BuildStep(shop)
{
    public static string ProductAt(string level) => "body " + level;

    private string Downloads => Shop.Source("tables", Bundles.Table + ".csv");

    private string Description => KeyOf([Shop.Source("body"), Downloads, .. AreaSubjects.Sources(Shop.Sources)]);

    /// <summary>Begins with what takes longest on one core. When all cores are busy with other things, that would come to its end last.</summary>
    public void Begin()
    {
        if (!Ledger.Holds(ProductAt(Shop.Level.Name), Description)) areas.Subjects.BuildAlone(areas.Store);
    }

    public override void Run()
    {
        string description = Description, product = ProductAt(Shop.Level.Name);
        if (Ledger.Holds(product, description)) return;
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
        files.Add(Shop.Catalogue);
        files.AddRange(Bundles.Write(Shop.Packaged("download"), Table.Open($"content/tables/{Bundles.Table}.csv", Downloads), parts, catalogue));
        Ledger.Note(product, description, files);
    }
}
