/*
 * Turns a landmark into the JSON text that goes with its command: the record under "veva_bzjg",
 * and under "veva_noun" the parts to show, which are worked out from the bone's name. Quotes are
 * taken out of camera_params, which must not be null.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Information;

/// <summary>Writes the data of the commands that open a landmark: its record, and a view of its bone.</summary>
public static class LandmarkRecord
{
    public static string Write(BZJGXT entry) => Json.Write(new JObject
    {
        ["veva_bzjg"] = new JObject
        {
            ["id"] = entry.id,
            ["sm_name"] = entry.sm_name,
            ["sm_ch_name"] = entry.sm_ch_name,
            ["sm_en_name"] = entry.sm_en_name,
            ["mode_no"] = entry.mode_no,
            ["r"] = entry.r,
            ["g"] = entry.g,
            ["b"] = entry.b,
            ["description"] = entry.description,
            ["camera_params"] = entry.camera_params.Replace("\"", ""),
            ["high_r"] = entry.high_r,
            ["high_g"] = entry.high_g,
            ["high_b"] = entry.high_b,
            ["type"] = entry.type,
            ["rgb"] = $"{entry.r},{entry.g},{entry.b}",
        },
        ["veva_noun"] = new JObject
        {
            ["nounNo"] = "",
            ["submodelList"] = "{" + string.Join(',', PartsOf(entry.sm_name).Select(part => $"'{part}':-1")) + "}",
            ["sceneType"] = "",
        },
    });

    /// <summary>The hip bone is three parts.</summary>
    private static string[] PartsOf(string bone)
    {
        // "_R" is tested first, so a name with both marks counts as right. "KuanGu_L" gives
        // KuanGu_QiaGu_L, KuanGu_ChiGu_L and KuanGu_ZuoGu_L; without a side, the name stays a
        // single part.
        var side = bone.Contains("_R") ? "R" : bone.Contains("_L") ? "L" : "";
        return bone.Contains("KuanGu") && side.Length > 0 ? [$"KuanGu_QiaGu_{side}", $"KuanGu_ChiGu_{side}", $"KuanGu_ZuoGu_{side}"] : [bone];
    }
}
