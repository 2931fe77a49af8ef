namespace Osmer.BodyTools;

/// <summary>Tells how far out some parts lie in their body systems.</summary>
internal static class PartLayers
{
    /// <summary>The highest number of a layer for the id of each menu; unknown names are passed over.</summary>
    public static Dictionary<int, int> Outermost(IEnumerable<string> names)
    {
        var known = SubmodelDefined.GetInstance().GetAllSubModelInfo();
        Dictionary<int, int> layers = [];
        foreach (var name in names)
            if (known.TryGetValue(name, out var part)) layers[part.rm_id] = Math.Max(part.layer, layers.GetValueOrDefault(part.rm_id));
        return layers;
    }
}
