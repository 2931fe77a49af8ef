using System.Numerics;

namespace Osmer.Core.Data;

/// <summary>
/// The body's shape changes from version to version. A snapshot says where some bones lay in its body,
/// and from their ways since follows where that lies now which somebody saw or drew on.
/// </summary>
public sealed class BodyChange
{
    /// <summary>Those at the right mirror the left ones.</summary>
    private static readonly string[] Bones =
    [
        "EGu", "ZhenGu", "XiaHeGu", "ShuZhui", "DiLiuXiongZhui", "DiErYaoZhui", "DiGu", "XiongGu", "SuoGu_L", "JianJiaGu_L", "DiYiLeiGu_L", "DiWuLeiGu_L", "DiShiLeiGu_L",
        "GongGu_L", "ChiGu_L", "RaoGu_L", "DiSanZhangGu_L", "ShouZhongZhiYuanJieZhiGu_L", "KuanGu_QiaGu_L", "KuanGu_ZuoGu_L", "GuGu_L", "BinGu_L", "JingGu_L", "GenGu_L",
    ];

    /// <summary>Centres are stored in whole millimetres.</summary>
    private const float SamePlace = 0.002f;

    private readonly List<(Vector3 Was, Vector3 Is)> landmarks = [];

    private BodyChange(Dictionary<string, int[]> before)
    {
        // Before anything is opened the database may not be there yet.
        if (before.Count == 0) return;
        foreach (var (name, now) in Today)
        {
            if (before.GetValueOrDefault(name) is not { Length: 3 } place) continue;
            var (was, isNow) = (ToModels(place), ToModels(now));
            landmarks.Add((was, isNow));
            if (name.EndsWith("_L", StringComparison.Ordinal)) landmarks.Add((was with { X = -was.X }, isNow with { X = -isNow.X }));
        }
        if (landmarks.TrueForAll(bone => Vector3.Distance(bone.Was, bone.Is) < SamePlace)) landmarks.Clear();
    }

    /// <summary>Where the bones lie in today's body, in millimetres, x to its left.</summary>
    public static Dictionary<string, int[]> Today => Choose(name => SubmodelDefined.GetInstance().GetDefByName(name) is { position.Length: > 0 } row ? PublicTools.Parse(row.position) : null);

    /// <summary>The body is still the same.</summary>
    public bool IsNone => landmarks.Count == 0;

    public static BodyChange Since(allMarkCompress? shot) => new(shot?.bones ?? []);

    /// <summary>Takes the bones from among all parts of a body.</summary>
    /// <param name="find">Gives the centre of a part in metres, x to the body's left.</param>
    internal static Dictionary<string, int[]> Choose(Func<string, Vector3?> find)
    {
        Dictionary<string, int[]> chosen = [];
        foreach (var name in Bones)
            if (find(name) is { } place) chosen[name] = [Millimetres(place.X), Millimetres(place.Y), Millimetres(place.Z)];
        return chosen;

        static int Millimetres(float metres) => (int)MathF.Round(metres * 1000);
    }

    /// <summary>How far a place among the models has moved.</summary>
    public Vector3 At(Vector3 place)
    {
        var (sum, all) = (Vector3.Zero, 0f);
        foreach (var (was, now) in landmarks) Add(ref sum, ref all, Vector3.DistanceSquared(was, place), now - was);
        return all > 0 ? sum / all : Vector3.Zero;
    }

    /// <summary>How far something has moved in a picture.</summary>
    /// <param name="place">Where it was seen.</param>
    /// <param name="project">Tells where a point among the models is seen.</param>
    public Vector2 At(Vector2 place, Func<Vector3, Vector2> project)
    {
        var (sum, all) = (Vector3.Zero, 0f);
        foreach (var (was, now) in landmarks)
        {
            var seen = project(was);
            Add(ref sum, ref all, Vector2.DistanceSquared(seen, place), new Vector3(project(now) - seen, 0));
        }
        return all > 0 ? new Vector2(sum.X, sum.Y) / all : Vector2.Zero;
    }

    private static Vector3 ToModels(int[] place) => new Vector3(-place[0], place[1], place[2]) / 1000;

    /// <summary>The nearer a bone, the more of its way counts.</summary>
    private static void Add(ref Vector3 sum, ref float all, float distanceSquared, Vector3 way)
    {
        var near = 1 / (1e-4f + distanceSquared);
        near *= near;
        sum += way * near;
        all += near;
    }
}
