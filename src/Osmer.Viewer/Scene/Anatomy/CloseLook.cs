using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Turns the body of a view and brings it near, until some of its parts can be seen well.</summary>
public sealed class CloseLook(AnatomyModelView view)
{
    /// <summary>What is usually seen around parts that were found; the smallest still take a share of the room.</summary>
    private const float Surroundings = 0.3f, LeastShare = 0.12f;

    /// <summary>Nobody thinks of what lies behind a bone as being on that side.</summary>
    private const float BoneDensity = 5f;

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
    /// <param name="usual">How the body is turned where people always look at them from the same side.</param>
    public void Find(IReadOnlyCollection<string> names, float surroundings = Surroundings, Quaternion? usual = null)
    {
        var parts = Loaded(names);
        if (view.vevaNoun.sceneType == "Oral" || parts.Count == 0 || view.IsInRoom || view.ModelOperatorHandle is not { newEntita.Transform: var body }) return;
        var rotation = usual ?? ClearSide.Find(body, parts, DensityOf);
        var outlines = parts.SelectMany(part => part.GetAllInChildren<MeshDrawing>()).SelectMany(drawing => SeenParts.Outline(drawing));
        var seen = Bounds.Of([.. outlines.Select(point => Vector3.Transform(body.ToLocal(point), rotation))]).Size;
        var extent = MathF.Max(seen.X, seen.Y);
        Come(names, rotation, MathF.Max(LeastShare, extent / (extent + surroundings)));
    }

    /// <summary>How the body must be turned for some parts to be seen: as it usually is, or to their own side.</summary>
    public Quaternion SideOf(IEnumerable<string> names, Quaternion usual) =>
        view.ModelOperatorHandle is { newEntita.Transform: var body } && Loaded(names) is { Count: > 0 } parts ? ClearSide.Find(body, parts, DensityOf, usual) : usual;

    private float DensityOf(Entity part) =>
        view.CurrentModelData.GetValueOrDefault(part.Name) is { isTranslucent: true } ? 0 : BoneNames.Contains(part.Name) ? BoneDensity : 1;

    private List<Entity> Loaded(IEnumerable<string> names) => [.. names.Select(name => view.CurrentModelData.GetValueOrDefault(name)?.Entity).OfType<Entity>()];
}
