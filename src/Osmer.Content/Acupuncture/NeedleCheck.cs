using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Asks of a needle what a teacher would: does it begin on the skin, reach flesh, and meet nothing that its text is silent about?</summary>
internal sealed class NeedleCheck(Chart chart, Places places, Solids solids, NeedleGuide guide)
{
    /// <summary>So near to a great vessel, a lung, the eye or the cord a needle needs a word of caution: people differ by more.</summary>
    private const float NearGreat = 10;

    private static readonly string[] Great =
    [
        "eye", "marrow", "lung", "carotid", "internal_carotid", "jugular_vein", "subclavian", "subclavian_vein", "axillary_artery", "axillary_vein", "brachial_artery",
        "external_iliac_artery", "external_iliac_vein", "femoral_artery", "femoral_vein", "popliteal_artery", "popliteal_vein",
    ];

    /// <summary>The text must tell of whatever some caution is made for.</summary>
    private readonly Solids dangers = solids.Of([.. Caution.All.SelectMany(caution => caution.Of).Distinct()]);

    private readonly Solids great = solids.Of(Great);

    private readonly Solids flesh = solids.Of(NeedleGuide.Flesh);

    /// <param name="point">The point.</param>
    /// <param name="drawn">The way on which its needle is shown.</param>
    public IEnumerable<string> FaultsOf(TableRow point, NeedleWay drawn)
    {
        const float OnSkin = 1;
        var (spot, needling) = (places.OnBareSkin(point["code"]), guide.NeedlingOf(point));
        if (!needling.IsNeedled) yield break;
        if (drawn.Meets is { } spared) yield return $"runs into {spared}, however it is led: move the point or the part a little, or make the needle shorter";
        var ground = places.Skin.Bare(spot.Ground);
        if (MathF.Abs(ground.Distance(drawn.Entry)) > OnSkin && drawn.Entry != places.Find(point["code"]).Point) yield return "begins beside the skin";
        if (ground.Distance(drawn.Tip) > 0) yield return "comes out of the skin";
        // On the straight way, before the guide leads it aside.
        var deepest = guide.DeepestAt(point);
        var fault = EndsEarly(spot, needling, drawn, deepest);
        var isExcepted = chart.Exceptions.Any(row => row["code"] == point["code"]);
        if (fault is not null && !isExcepted) yield return fault;
        if (fault is null && isExcepted) yield return "needs no exception any more: take its row out of exceptions.csv";
        var told = needling.Cautions.SelectMany(caution => caution.Of).ToHashSet();
        foreach (var (depth, part) in dangers.Met(deepest.Entry, deepest.Tip))
            if (!told.Contains(part.Name) && !told.Contains(part.Tissue)) yield return $"meets {part.Name} {depth} mm deep, of which its text doesn't warn";
        foreach (var part in great.Within(deepest, NearGreat))
            if (!IsTold(part)) yield return $"passes close to {part.Name}, of which its text doesn't warn";

        // Who keeps clear of an artery keeps clear of its vein.
        bool IsTold(Part part) => told.Contains(part.Tissue) || told.Contains(part.Name) || told.Contains(part.Name.Replace("_vein", "_artery", StringComparison.Ordinal));
    }

    private string? EndsEarly(Spot spot, Needling needling, NeedleWay drawn, NeedleWay deepest)
    {
        const float Rounding = 0.85f;
        return drawn.Length < needling.Shallowest * spot.Cun * Rounding ? $"is shown {drawn.Length / spot.Cun:0.0} cun deep, less than its text says"
            : !needling.StaysInSkin && !flesh.Met(deepest.Entry, deepest.Tip).Any() ? "reaches neither muscle nor ligament nor bone"
            : null;
    }
}
