/*
 * Samples the drawn line with rays and returns the first shown part that one of them hits, or an
 * empty list.
 */
using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Cuts the one part that is seen first along the line.</summary>
public sealed class SingleSplitController(FullAnatomyModelView view, BoneQuova materials) : BaseCut(view, materials)
{
    private const int raycastCount = 100;
    private const float Reach = 1000;

    public override List<Model> FindParts(CutLine line)
    {
        for (var i = 0; i < raycastCount; i++)
        {
            // The share grows from 0 in steps of 0.01, so a part nearer the line's start wins.
            var ray = line.Camera.ScreenToRay(Vector2.Lerp(line.start, line.end, (float)i / raycastCount));
            if (line.Camera.World.Rays.Cast(ray, out var hit, Reach, 1 << View.ModelLayer) && hit.Entity.GetInParents<Model>() is { } part && ShownParts.Contains(part))
                return [part];
        }

        return [];
    }
}
