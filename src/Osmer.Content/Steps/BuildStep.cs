namespace Osmer.Content.Steps;

/// <summary>Makes one product of the build, if what it was made from has changed: its sources, or the code behind the step's own class.</summary>
internal abstract class BuildStep(Workshop shop)
{
    protected Workshop Shop => shop;

    protected BuildLedger Ledger => shop.Ledger;

    public abstract void Run();

    protected string KeyOf(params string[] sources) => Ledger.KeyOf(GetType().Name, sources);
}
