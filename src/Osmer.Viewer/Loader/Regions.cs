using Newtonsoft.Json;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Tells where the pictures of regions end: nerves, vessels and such are cut off there, or they would hang out of them.</summary>
public sealed class Regions
{
    /// <summary>So many metres above the ground the sets have their zero.</summary>
    private const float Ground = -0.835f;

    private const float Millimetre = 0.001f;

    private readonly Lazy<Dictionary<string, int[]>> heights = new(Read);

    /// <summary>One view asks for each of its sets.</summary>
    private (string View, Excerpt Excerpt)? last;

    /// <summary>Null for a view that shows its parts whole, as one of a part alone does.</summary>
    internal Excerpt? Of(BaseModelView? view)
    {
        if (view is not { EndsWithRegion: true, vevaNoun: { } row } || !heights.Value.TryGetValue(row.nounNo, out var ends) || ends is not [var lowest, var highest, .. var organs]) return null;
        if (last?.View != row.nounNo)
        {
            var lowestEnd = organs is [var deepest, ..] ? Above(deepest) : float.MaxValue;
            last = (row.nounNo, new Excerpt(Above(lowest), Above(highest), Passing(row), mesh => CommonHandle.Like(mesh.MeanColour).Look, lowestEnd));
        }
        return last!.Value.Excerpt;
    }

    private static float Above(int millimetres) => Ground + millimetres * Millimetre;

    private static HashSet<string> Passing(veva_noun row) => [.. (Json.ParseObject(row.submodelList)?.Properties() ?? []).Select(part => part.Name).Where(PartSystems.IsOfSeveralRegions)];

    private static Dictionary<string, int[]> Read()
    {
        var file = CuttingConfig.PathOf("Cut/Regions.json");
        try
        {
            return File.Exists(file) ? JsonConvert.DeserializeObject<Dictionary<string, int[]>>(OrdinaryFile.ReadAllText(file)) ?? [] : [];
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            EngineLog.Error(error, $"Reading {file}");
            return [];
        }
    }
}
