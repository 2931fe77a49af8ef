namespace Osmer.Core.Data;

/// <summary>Which loadable asset contains which parts.</summary>
public sealed class VevaBlueformDefined() : DefinitionTable("veva_blueform")
{
    private readonly Dictionary<string, List<VevaBlueformDefinition>> assets = [];
    private readonly Dictionary<string, List<int>> assetsOfModel = [];
    private readonly List<string> names = [];

    public static VevaBlueformDefined GetInstance() => Loaded<VevaBlueformDefined>();

    /// <summary>The assets that contain at least one of the parts, each once, in the order of the table.</summary>
    public List<string> GetBlueformNamesByModelNames(IEnumerable<string> modelList)
    {
        Initialize();
        var found = new SortedSet<int>();
        foreach (var model in modelList)
            if (assetsOfModel.TryGetValue(model, out var places)) found.UnionWith(places);
        return [.. found.Select(place => names[place])];
    }

    public bool IsIn(string blueformName, string modelName)
    {
        Initialize();
        return assetsOfModel.TryGetValue(modelName, out var places) && places.Exists(place => names[place] == blueformName);
    }

    /// <summary>The rows of an asset, or nothing when it has none.</summary>
    public List<VevaBlueformDefinition>? GetModelsByBlueformName(string blueformName)
    {
        Initialize();
        return assets.GetValueOrDefault(blueformName);
    }

    protected override void Read(DbRows rows)
    {
        assets.Clear();
        assetsOfModel.Clear();
        names.Clear();
        foreach (var row in rows)
        {
            var definition = new VevaBlueformDefinition(row["blueform_name"], row["model_name"]);
            if (!assets.TryGetValue(definition.blueform_name, out var models))
            {
                assets[definition.blueform_name] = models = [];
                names.Add(definition.blueform_name);
            }
            models.Add(definition);
        }

        for (var place = 0; place < names.Count; place++)
        {
            foreach (var definition in assets[names[place]])
            {
                if (!assetsOfModel.TryGetValue(definition.model_name, out var places)) assetsOfModel[definition.model_name] = places = [];
                places.Add(place);
            }
        }
    }
}
