using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Models;

/// <summary>What the viewer's own panels hear of a picked part: plain texts, where the host gets coded ones.</summary>
public static class PlainStructure
{
    /// <summary>Nothing for a part that the content doesn't know.</summary>
    public static JObject? Of(string modelName) => SubmodelDefined.GetInstance().GetDefByName(modelName) is not { } row ? null : new JObject
    {
        ["ModelName"] = modelName,
        ["rm_id"] = $"{row.rm_id}",
        ["Chinese"] = row.sm_ch_name ?? "",
        ["English"] = row.sm_en_name ?? "",
    };
}
