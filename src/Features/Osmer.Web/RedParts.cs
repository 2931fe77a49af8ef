namespace Osmer.Web;

/// <summary>Makes red the normal look of some parts, so that it is there again after the user has selected or faded them.</summary>
internal sealed class RedParts
{
    private static readonly PartLook Red = PartLook.Own.Dyed(Model.Marked);

    private readonly Dictionary<Model, PartLook?> ownLooks = [];

    /// <summary>These are red from now on, and no others.</summary>
    public void Set(IEnumerable<Model> parts)
    {
        var wanted = parts.ToHashSet();
        foreach (var (part, look) in ownLooks.Where(known => !wanted.Contains(known.Key)).ToList())
        {
            ownLooks.Remove(part);
            if (!part.IsGone()) Dress(part, look);
        }

        foreach (var part in wanted)
            if (ownLooks.TryAdd(part, part.Materials.Normal)) Dress(part, Red);
    }

    private static void Dress(Model part, PartLook? look)
    {
        part.Materials = part.Materials with { Normal = look };
        if (part is { currentSelectType: ModelSelectType.None, currentTransType: ModelTransType.None, currentDyeType: ModelDyeType.None }) part.setNormalMat();
    }
}
