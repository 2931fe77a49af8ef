using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>How a point is needled, read from words such as "slanting outward 0.5-0.8 lung".</summary>
public sealed class Needling
{
    private const string None = "none", Flat = "flat", Shallow = "shallow";

    /// <summary>Degrees between needle and skin.</summary>
    private static readonly Dictionary<string, (float Angle, string Chinese, string English)> Kinds = new()
    {
        ["straight"] = (90, "直刺", "Straight in"),
        ["slanting"] = (45, "斜刺", "Slanting"),
        [Flat] = (15, "平刺", "Flat under the skin"),
        [Shallow] = (90, "浅刺", "A shallow prick"),
        [None] = (90, "禁针", "Not needled"),
    };

    /// <summary>One that names where the needle aims leaves the way to the side from which the point is seen.</summary>
    private static readonly Dictionary<string, (Vector3 Way, string Chinese, string English)> Ways = new()
    {
        ["upward"] = (Vector3.UnitY, "向上", "upward"),
        ["downward"] = (-Vector3.UnitY, "向下", "downward"),
        ["outward"] = (Vector3.UnitX, "向外", "outward"),
        ["inward"] = (-Vector3.UnitX, "向内", "inward"),
        ["forward"] = (Vector3.UnitZ, "向前", "forward"),
        ["backward"] = (-Vector3.UnitZ, "向后", "backward"),
        ["noseward"] = (Vector3.Zero, "向鼻尖方向、针尖略向下", "towards the tip of the nose and a little downward"),
    };

    private readonly string kind;
    private readonly string way = "";
    private readonly string depths = "";
    private readonly HashSet<string> cautions = [];

    public Needling(string text)
    {
        var words = text.Split(' ');
        kind = Kinds.ContainsKey(words[0]) ? words[0] : throw new FormatException($"expected {string.Join(", ", Kinds.Keys)}, found \"{words[0]}\"");
        foreach (var word in words[1..])
        {
            if (Ways.ContainsKey(word))
            {
                way = word;
            }
            else if (Caution.All.Any(caution => caution.Word == word))
            {
                cautions.Add(word);
            }
            else
            {
                float[] ends = [.. word.Split('-').Select(Chart.Number)];
                (depths, Shallowest, Depth, Deepest) = (word, ends.Min(), ends.Average(), ends.Max());
            }
        }
        if (cautions.IsSupersetOf([Caution.Lung, Caution.Organ]))
        {
            cautions.ExceptWith([Caution.Lung, Caution.Organ]);
            cautions.Add(Caution.LungAndOrgan);
        }
        // One that names the artery says it all.
        if (Cautions.Any(caution => caution.Word != Caution.Artery && caution.Of.Intersect(Caution.Named(Caution.Artery).Of).Any())) cautions.Remove(Caution.Artery);
        // What lies below is still to be seen.
        if (!IsNeedled) Shallowest = Depth = Deepest = 1;
        if (Depth <= 0) throw new FormatException($"expected a depth in cun, found \"{text}\"");
    }

    public bool IsNeedled => kind != None;

    /// <summary>The middle of the usual depths, in cun.</summary>
    public float Depth { get; }

    public float Shallowest { get; }
    public float Deepest { get; }

    /// <summary>Flat under the skin, or hardly through it: it need not reach muscle.</summary>
    public bool StaysInSkin => kind is Flat or Shallow;

    public IEnumerable<Caution> Cautions => Caution.All.Where(caution => cautions.Contains(caution.Word));

    public string Chinese => (IsNeedled ? $"{Ways.GetValueOrDefault(way).Chinese}{Kinds[kind].Chinese} {depths.Replace('-', '～')} 寸。" : Kinds[kind].Chinese + "。")
        + string.Concat(Cautions.Select(caution => caution.Chinese));

    public string English => (IsNeedled ? $"{Kinds[kind].English}{(way.Length > 0 ? " " + Ways[way].English : "")}, {depths.Replace('-', '–')} cun." : Kinds[kind].English + ".")
        + string.Concat(Cautions.Select(caution => " " + caution.English));

    /// <summary>From a point of the skin so many cun along the needle.</summary>
    internal NeedleWay WayFrom(Spot spot, float depth, Skin skin)
    {
        var length = depth * spot.Cun;
        return new NeedleWay(spot.Point, spot.Point + (Kinds[kind].Angle < 90 ? UnderSkin(spot, skin.Bare(spot.Ground), length) : DirectionAt(spot.Outward, 90)) * length);
    }

    /// <summary>The flattest way of its kind on which the needle stays under the skin, however that curves.</summary>
    private Vector3 UnderSkin(Spot spot, Shape ground, float length)
    {
        const float Least = 2, Steepest = 70, Step = 5;
        var outward = Skin.NormalAt(spot.Point, ground);
        var way = Vector3.Zero;
        for (var angle = Kinds[kind].Angle; angle <= Steepest; angle += Step)
        {
            way = DirectionAt(outward, angle);
            if (ground.Distance(spot.Point + way * length) < -Least && ground.Distance(spot.Point + way * length / 2) < -Least / 2) break;
        }
        return way;
    }

    /// <summary>The way in which the tip travels, so many degrees from the skin.</summary>
    private Vector3 DirectionAt(Vector3 outward, float angle)
    {
        var wanted = way.Length > 0 ? Ways[way].Way : -Vector3.UnitY;
        var along = wanted - outward * Vector3.Dot(wanted, outward);
        // Backwards, at the back of the head, is downwards.
        along = along.Length() > 0.1f ? Vector3.Normalize(along) : -Vector3.UnitY;
        var (steep, flat) = MathF.SinCos(float.DegreesToRadians(angle));
        return Vector3.Normalize(along * flat - outward * steep);
    }
}
