using Osmer.Content.Tables;

namespace Osmer.Content.Steps;

/// <summary>Finds the slips in tables that can be told without the body, before minutes go into that.</summary>
internal sealed class TableCheckStep(Workshop shop) : BuildStep(shop)
{
    private const string Product = "checked tables";

    public override void Run()
    {
        var key = KeyOf(Shop.Source("tables"));
        if (Ledger.Holds(Product, key)) return;
        List<string> faults = [.. TableFolder.Read(Shop.Source("tables"), "content/tables").SelectMany(table => table.PlainFaults())];
        if (faults.Count > 0) throw new ContentException(faults);
        Ledger.Note(Product, key, []);
    }
}
