using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A compact snapshot of a view: how its body stands and what each part is like.</summary>
public sealed class allMarkCompress
{
    /// <summary>No view has grown so much since marks are kept that they list a smaller share of its parts.</summary>
    private const float LeastKnown = 1 / 3f;

    public touch_params? touch_Params;
    public List<modelState>? mdatas;
    public bool is_multi_Mode;

    /// <summary>The parts had been moved apart.</summary>
    public bool isSpliteMode;

    /// <summary>The state of the menu of parts.</summary>
    public string? right_layer;

    /// <summary>The number of the view.</summary>
    public string? noneName;

    public List<string>? selection;

    /// <summary>The regions that are lit on the little map.</summary>
    public List<string>? littleModels;

    /// <summary>The parts that hands had pulled aside; older snapshots don't tell them. How far is said beside each state.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string>? pulled;

    /// <summary>Hidden pieces are kept as well, so a cut part without one has nothing left. Older marks kept only those that were shown.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public bool hasHiddenPieces;

    /// <summary>Where some bones lay, by which <see cref="BodyChange"/> knows the shape of the body.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<string, int[]>? bones;

    /// <summary>What was seen of the picture, so that any other screen shows the same: the seven numbers of <see cref="Seen"/>.</summary>
    [JsonProperty("seen", NullValueHandling = NullValueHandling.Ignore)]
    public float[]? seenNumbers;

    /// <summary>The four numbers of its <see cref="SeenRoom.Beside"/>.</summary>
    [JsonProperty("beside", NullValueHandling = NullValueHandling.Ignore)]
    public float[]? besideNumbers;

    /// <summary>Its <see cref="SeenRoom.FoundIn"/>.</summary>
    [JsonProperty("found", NullValueHandling = NullValueHandling.Ignore)]
    public float? foundIn;

    /// <summary>Nothing in older snapshots.</summary>
    [JsonIgnore]
    public SeenRoom? Seen
    {
        get => seenNumbers is [var x, var y, > 0 and var width, > 0 and var height, > 0 and var size, var wayX, var wayY] && Array.TrueForAll(seenNumbers, float.IsFinite)
            ? new SeenRoom(new Rect(x, y, width, height), new Framing(size, new(wayX, wayY))) { Beside = Beside, FoundIn = foundIn }
            : null;
        set
        {
            seenNumbers = value is var (room, framing) ? [room.X, room.Y, room.Width, room.Height, framing.Size, framing.Way.X, framing.Way.Y] : null;
            foundIn = value?.FoundIn;
            besideNumbers = value?.Beside is var ((size, way), free) ? [size, way.X, way.Y, free] : null;
        }
    }

    private PictureBesideText? Beside => besideNumbers is [> 0 and var size, var wayX, var wayY, > 0 and var width] && Array.TrueForAll(besideNumbers, float.IsFinite)
        ? new PictureBesideText(new Framing(size, new(wayX, wayY)), width)
        : null;

    /// <summary>Hands had pulled parts aside, and nobody knows how far: those stay at home.</summary>
    [JsonIgnore]
    public bool HasLostWays { get; internal set; }

    /// <summary>The parts that don't stand at home.</summary>
    [JsonIgnore]
    public List<modelState> PulledParts => mdatas?.FindAll(part => part.Way is { IsFinite: true }) ?? [];

    /// <summary>Marks list all parts that the view had. Snapshots with a selection of their own list only changes.</summary>
    private bool IsOfMark => selection is null && !string.IsNullOrEmpty(noneName) && mdatas is { Count: > 0 };

    /// <summary>The selected parts; marks say them only in the states.</summary>
    [JsonIgnore]
    public List<string> Selected => selection ?? [.. (mdatas ?? []).Where(part => part.IsSelected).Select(part => part.N)];

    /// <summary>All parts that the view had, where the snapshot lists them; others have come since. A list of a few tells nothing about the rest.</summary>
    /// <param name="today">The parts that the view has by now.</param>
    public HashSet<string>? KnownParts(IReadOnlyCollection<string> today)
    {
        if (!IsOfMark) return null;
        HashSet<string> known = [.. mdatas!.Select(part => part.N)];
        return today.Count(known.Contains) > today.Count * LeastKnown ? known : null;
    }

    /// <summary>Where a part was at home in the body of the snapshot, among the models; nothing is known of one that wasn't there.</summary>
    public Vector3? FindHome(string part)
    {
        if (touch_Params is not { IsPose: true } pose || mdatas?.Find(state => state.N == part) is not { } state || state.FindPlace() is not { } place) return null;
        return pose.ToModels(PublicTools.vector2Vecotor(place)) - (state.Way is { } way ? PublicTools.vector2Vecotor(way) : Vector3.Zero);
    }

    /// <summary>Reads a stored snapshot of either form; nothing when the text is none.</summary>
    public static allMarkCompress? Parse(string? markData)
    {
        if (string.IsNullOrWhiteSpace(markData)) return null;
        try
        {
            var read = MarkText.Read(markData) as JObject ?? throw new JsonException("It is no JSON object.");
            var isFull = read["mdatas"] is JArray parts && parts.OfType<JObject>().Any(part => part.ContainsKey("name"));
            var text = Json.TextOf(read);
            var mark = isFull ? Json.Read<allMark>(text)?.ToCompact() : Json.Read<allMarkCompress>(text);
            if (mark?.mdatas is { } states)
            {
                mark.mdatas = states.FindAll(part => part is not null);
                if (mark is { pulled: null, IsOfMark: true }) mark.mdatas.ForEach(part => part.ReleaseUnlit());
                EarlierBodies.Known.Complete(mark);
                mark.mdatas = GroupNames.Resolve(mark.mdatas);
            }
            if (mark?.selection is { } selected) mark.selection = GroupNames.Resolve(selected.Where(name => name is not null));
            if (mark?.pulled is { } moved) mark.pulled = GroupNames.Resolve(moved.Where(name => name is not null));
            return mark;
        }
        catch (JsonException error)
        {
            EngineLog.Error($"The data of a mark is no snapshot: {error.Message}");
            return null;
        }
    }
}
