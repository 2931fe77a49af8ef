using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Spreads the steps of the wheel over a moment, so that the body grows instead of jumping.</summary>
/// <param name="mayZoom">Asked in every frame whether the body may still grow (true) or shrink (false).</param>
internal sealed class WheelGlide(Func<bool, bool> mayZoom)
{
    private const double GlideTime = 0.1;

    private static readonly float LargestStep = MathF.Log(BodyMotion.MostZoom);

    private Routine? glide;
    private Vector3 centre;
    private double arrival;

    /// <summary>The logarithm of the factor that is still to come: steps add up.</summary>
    private float rest;

    /// <summary>Zooms by a further factor, around a point of the world.</summary>
    public void Add(Entity body, Vector3 point, float factor)
    {
        var isGliding = glide is { IsDone: false };
        rest = (isGliding ? rest : 0) + MathF.Log(factor);
        centre = point;
        arrival = body.World.Clock.GameTime + GlideTime;
        if (!isGliding) glide = body.World.Routines.Start(body, Glide(body.Transform, body.World.Clock));
    }

    private IEnumerator<Step?> Glide(Transform body, FrameClock clock)
    {
        var before = clock.GameTime - Math.Min(clock.FrameTime, GlideTime);
        while (rest != 0 && mayZoom(rest > 0))
        {
            var share = clock.GameTime >= arrival ? 1 : (float)((clock.GameTime - before) / (arrival - before));
            var step = Math.Clamp(rest * share, -LargestStep, LargestStep);
            BodyMotion.Zoom(body, centre, MathF.Exp(step));
            rest -= step;
            before = clock.GameTime;
            yield return null;
        }
    }
}
