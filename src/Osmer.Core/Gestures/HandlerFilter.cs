namespace Osmer.Core;

/// <summary>Names that have a queue to themselves: while it holds any, every other handler is silent.</summary>
internal sealed class HandlerFilter
{
    private readonly HashSet<string> names = [];

    public void Add(string name) => names.Add(name);

    public void Remove(string name) => names.Remove(name);

    public bool Lets(string name) => names.Count == 0 || names.Contains(name);
}
