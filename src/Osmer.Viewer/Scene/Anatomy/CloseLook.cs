using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Turns the body of a view and brings it near, until some of its parts can be seen well.</summary>
public sealed class CloseLook(AnatomyModelView view)
{
    /// <summary>What is usually seen around parts that were found; the smallest still take a share of the room.</summary>
    private const float Surroundings = 0.3f, LeastShare = 0.12f;

    /// <summary>The deeper a part lies, the more of the body's outline must be seen to know where that is.</summary>
    private const float Outline = 3f;

    /// <summary>Of each part, enough to know how far a whole view reaches: more around a part than that would be empty.</summary>
    private const int FewPoints = 16;

    /// <summary>With bones and muscles, all that one sees of a body. The whole body brings them right after its title.</summary>
    private static readonly string[] OuterSets = ["rendai", "male_1", "female_1"];

    /// <summary>What else still loads behind the running view counts neither before nor afterwards, or a search would show another side each time.</summary>
    private readonly Lazy<HashSet<string>> late = new(() => PartsOf(view.vevaNoun.secondLoad.Split(':').Skip(1).SelectMany(sets => sets.Split(',')).Except(OuterSets)));

    private readonly Lazy<HashSet<string>> outer = new(() => PartsOf(OuterSets));

    /// <summary>Whether something still loads that decides from where parts are seen.</summary>
    public bool AwaitsCover => view.AwaitedNames.Any(outer.Value.Contains);

    /// <summary>Brings parts so close that they fill a share of the free room.</summary>
    /// <param name="names">The parts to be seen.</param>
    /// <param name="rotation">How the body is turned in the end; without it, it stays as it is turned.</param>
    /// <param name="share">Less leaves more to see around the parts.</param>
    public void Come(IEnumerable<string> names, Quaternion? rotation = null, float share = 0.6f)
    {
        if (view.ModelOperatorHandle is not { newEntita.Transform: var body } handle) return;
        view.CameraSteps.Continue(CameraMove.Flight);
        handle.Glide.ComeClose(view.SetModelOperator, Loaded(names), rotation ?? body.Rotation, share, () => view.TellRotation(body), () => view.CameraSteps.End(CameraMove.Flight));
    }

    /// <summary>Turns the body to where least of it covers some parts, and comes close enough to know them and the place where they lie.</summary>
    /// <param name="names">The parts to be seen.</param>
    /// <param name="surroundings">So many metres of the body are seen around them.</param>
    /// <param name="usual">How the body is turned where people know them from a certain side; one that hides what the front shows doesn't count.</param>
    public void Find(IReadOnlyCollection<string> names, float surroundings = Surroundings, Quaternion? usual = null)
    {
        var parts = Loaded(names);
        if (view.vevaNoun.sceneType == "Oral" || parts.Count == 0 || view.IsInRoom || view.ModelOperatorHandle is not { newEntita.Transform: var body }) return;
        var isBehindOrgans = names.All(PartSystems.LiesBehindOrgans);
        if (usual is { } side && ClearSide.LiesOpenInFront(body, parts, CoversEarly, side)) usual = null;
        var (rotation, depth) = usual is { } known ? (known, ClearSide.DepthOf(body, parts, CoversEarly, known)) : ClearSide.Find(body, parts, CoversEarly, isBehindOrgans);
        var shown = view.CurrentModelData.Values.Where(part => part.isActive).Select(part => part.Entity);
        var (extent, whole) = (MathF.Max(ExtentOf(body, parts, rotation), 2 * RoomFit.Smallest), ExtentOf(body, shown, rotation, FewPoints));
        var room = MathF.Min(extent + surroundings, MathF.Max(extent / LeastShare, depth * Outline));
        Come(names, rotation, extent / MathF.Max(extent, MathF.Min(room, whole)));

        bool CoversEarly(Entity part) => Covers(part) && !late.Value.Contains(part.Name);
    }

    /// <summary>How the body must be turned for some parts to be seen: as it usually is, or to their own side.</summary>
    public Quaternion SideOf(IEnumerable<string> names, Quaternion usual) =>
        view.ModelOperatorHandle is not { newEntita.Transform: var body } || Loaded(names) is not { Count: > 0 } parts || ClearSide.IsSeen(body, parts, Covers, usual) ? usual : ClearSide.Find(body, parts, Covers, isToBeTapped: true).Rotation;

    private static HashSet<string> PartsOf(IEnumerable<string> sets) => [.. sets.SelectMany(set => VevaBlueformDefined.GetInstance().GetModelsByBlueformName(set) ?? []).Select(part => part.model_name)];

    /// <summary>Of the larger of height and width.</summary>
    private static float ExtentOf(Transform body, IEnumerable<Entity> parts, Quaternion rotation, int most = SeenParts.UsualPoints)
    {
        var outlines = parts.SelectMany(part => part.GetAllInChildren<MeshDrawing>()).SelectMany(drawing => SeenParts.Outline(drawing, most));
        var seen = Bounds.Of([.. outlines.Select(point => Vector3.Transform(body.ToLocal(point), rotation))]).Size;
        return MathF.Max(seen.X, seen.Y);
    }

    private bool Covers(Entity part) => view.CurrentModelData.GetValueOrDefault(part.Name) is not { isTranslucent: true };

    private List<Entity> Loaded(IEnumerable<string> names) => [.. names.Select(name => view.CurrentModelData.GetValueOrDefault(name)?.Entity).OfType<Entity>()];
}
