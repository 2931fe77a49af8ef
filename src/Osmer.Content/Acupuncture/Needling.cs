using System.Numerics;

namespace Osmer.Content.Acupuncture;

/// <summary>How a point is needled, read from words such as "slanting outward 0.5-0.8 lung".</summary>
public sealed class Needling
{
    private const string None = "none", LungAndOrgan = "lung_organ";

    /// <summary>Degrees between needle and skin.</summary>
    private static readonly Dictionary<string, (float Angle, string Chinese, string English)> Kinds = new()
    {
        ["straight"] = (90, "直刺", "Straight in"),
        ["slanting"] = (45, "斜刺", "Slanting"),
        ["flat"] = (15, "平刺", "Flat under the skin"),
        ["shallow"] = (90, "浅刺", "A shallow prick"),
        [None] = (90, "禁针", "Not needled"),
    };

    private static readonly Dictionary<string, (Vector3 Way, string Chinese)> Ways = new()
    {
        ["upward"] = (Vector3.UnitY, "向上"),
        ["downward"] = (-Vector3.UnitY, "向下"),
        ["outward"] = (Vector3.UnitX, "向外"),
        ["inward"] = (-Vector3.UnitX, "向内"),
        ["forward"] = (Vector3.UnitZ, "向前"),
        ["backward"] = (-Vector3.UnitZ, "向后"),
    };

    private static readonly Dictionary<string, (string Chinese, string English)> Cautions = new()
    {
        ["lung"] = ("不可深刺，以免伤肺。", "Never deeper: the lung lies below."),
        ["organ"] = ("不可深刺，以免伤及内脏。", "Never deeper: organs lie below."),
        [LungAndOrgan] = ("不可深刺，以免伤肺和内脏。", "Never deeper: lung and organs lie below."),
        ["cord"] = ("不可深刺，以免伤及脊髓或延髓。", "Never deeper: the spinal cord or brain stem lies below."),
        ["artery"] = ("避开动脉。", "Keep clear of the artery."),
        ["eye"] = ("推开眼球，沿眶缘缓慢进针，不提插捻转。", "Ease the eyeball aside, go slowly along the socket and keep the needle still."),
        ["bladder"] = ("针前排空膀胱。", "The bladder must be empty."),
        ["pregnancy"] = ("孕妇不宜针。", "Not in pregnancy."),
        ["infant"] = ("囟门未闭的小儿禁针。", "Not while the fontanelle is open."),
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
            else if (Cautions.ContainsKey(word))
            {
                cautions.Add(word);
            }
            else
            {
                float[] ends = [.. word.Split('-').Select(Chart.Number)];
                (depths, Shallowest, Depth, Deepest) = (word, ends.Min(), ends.Average(), ends.Max());
            }
        }
        if (cautions.IsSupersetOf(["lung", "organ"]))
        {
            cautions.ExceptWith(["lung", "organ"]);
            cautions.Add(LungAndOrgan);
        }
        if (IsNeedled && Depth <= 0) throw new FormatException($"expected a depth in cun, found \"{text}\"");
    }

    public bool IsNeedled => kind != None;

    /// <summary>The middle of the usual depths, in cun.</summary>
    public float Depth { get; }

    public float Shallowest { get; }
    public float Deepest { get; }

    public string Chinese => (IsNeedled ? $"{Ways.GetValueOrDefault(way).Chinese}{Kinds[kind].Chinese} {depths.Replace('-', '～')} 寸。" : Kinds[kind].Chinese + "。")
        + string.Concat(Warnings.Select(caution => caution.Chinese));

    public string English => (IsNeedled ? $"{Kinds[kind].English}{(way.Length > 0 ? " " + way : "")}, {depths.Replace('-', '–')} cun." : Kinds[kind].English + ".")
        + string.Concat(Warnings.Select(caution => " " + caution.English));

    private IEnumerable<(string Chinese, string English)> Warnings => Cautions.Where(caution => cautions.Contains(caution.Key)).Select(caution => caution.Value);

    /// <summary>The way in which the tip travels.</summary>
    public Vector3 DirectionAt(Spot spot)
    {
        var wanted = way.Length > 0 ? Ways[way].Way : -Vector3.UnitY;
        var along = wanted - spot.Outward * Vector3.Dot(wanted, spot.Outward);
        // Backwards, at the back of the head, is downwards.
        along = along.Length() > 0.1f ? Vector3.Normalize(along) : -Vector3.UnitY;
        var (steep, flat) = MathF.SinCos(float.DegreesToRadians(Kinds[kind].Angle));
        return Vector3.Normalize(along * flat - spot.Outward * steep);
    }
}
