namespace Osmer.Special;

/// <summary>Opens and shuts the valves of the beating heart, which takes them no longer than a picture, and shows blood only in those that are open.</summary>
public sealed class HeartValves : Component
{
    /// <summary>Shares of a beat: the arteries' valves open and shut again, then those to the ventricles open, until the next beat.</summary>
    private const float Out = 0.03f, Emptied = 0.32f, Filling = 0.38f;

    /// <summary>The body shows the heart at rest, so each valve has another drawing, in the heart's set, for the time when it is the other way.</summary>
    private static readonly (string Valve, string Other, string Blood, bool LeadsOut)[] All =
    [
        ("ErJianBan", "ErJianBan_Guan", "XueYe_ErJianBan", false), ("SanJianBan", "SanJianBan_Guan", "XueYe_SanJianBan", false),
        ("BanMo_ZhuDongMai", "BanMo_ZhuDongMai_Kai", "XueYe_ZhuDongMaiBan", true), ("BanMo_FeiDongMai", "BanMo_FeiDongMai_Kai", "XueYe_FeiDongMaiBan", true),
    ];

    protected override void OnUpdate()
    {
        var beat = HeartBeat.ShareOf(World);
        Show(isOut: beat is >= Out and < Emptied, isIn: beat >= Filling);
    }

    /// <summary>The valves belong to the body, which the next view may show as well.</summary>
    protected override void OnDisabled()
    {
        foreach (var valve in All) Drawing(valve.Valve)?.Enabled = true;
    }

    internal static bool IsValve(string name) => All.Any(valve => valve.Other == name);

    private static MeshDrawing? Drawing(string name) =>
        ModelControll.instance?.allModelData.GetValueOrDefault(name) is { IsDestroyed: false } part ? part.Entity.Get<MeshDrawing>() : null;

    private static void Show(bool isOut, bool isIn)
    {
        foreach (var (name, otherName, blood, leadsOut) in All)
        {
            var isOpen = leadsOut ? isOut : isIn;
            Drawing(blood)?.Enabled = isOpen;
            if (Drawing(name) is not { } valve || Drawing(otherName) is not { } other) continue;
            valve.Enabled = isOpen != leadsOut;
            other.Enabled = !valve.Enabled && valve.Entity.ActiveInHierarchy;
            (other.Look, other.Outline) = (valve.Look, valve.Outline);
        }
    }
}
