using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>One stored state of a scene, for courseware and recordings.</summary>
public sealed class ShotItem
{
    /// <summary>The file of its picture, or empty.</summary>
    public string? ShotCutPath;

    /// <summary>The compact snapshot.</summary>
    public string? mkdata;
    public string? markNo;
    public string? nounNo;

    /// <summary>What only this type of scene needs to know.</summary>
    public string? content;
    public string? sceneType;

    /// <summary>The file beside this one with what is left of the parts that were cut; none when nothing was.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public string? cuts;

    /// <summary>What the view showed beside its parts, each by its name; none in lessons from before.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<string, JToken>? props;
}
