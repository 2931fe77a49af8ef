using System.Numerics;

namespace Osmer.Challenge;

/// <summary>Brings an answer into sight without pointing at it: it glides beside the middle, each time to another side.</summary>
public sealed class AnswerGlide(AnatomyModelView view)
{
    /// <summary>How far beside the middle, in the world; a phone shows half a metre to either side.</summary>
    private const float Across = 0.22f, Up = 0.3f;

    /// <summary>The golden angle: no side ever comes twice.</summary>
    private const float Turn = 2.39996f;

    /// <summary>Two turns that agree so well differ by five degrees at most.</summary>
    private const float SameTurn = 0.999f;

    private const int Tries = 8;

    private float angle;

    /// <param name="part">The answer.</param>
    /// <param name="middle">The middle of the room that the panel leaves, as a point of the screen.</param>
    public void Show(string part, Vector2 middle)
    {
        if (view.ModelOperatorHandle is not { } handle || view.GetModelByName(part) is not { } model || Camera.Main(handle.newEntita.World) is not { } camera) return;
        TurnBack(handle.newEntita.Transform);
        var models = handle.modelParent.Transform;
        var place = models.ToWorld(view.GetModelPosition(part));
        var room = camera.ScreenToWorld(new Vector3(middle, -BodyMotion.StandardDepth)) with { Z = 0 };
        var aside = NextSide();
        // A long or wide answer would still lie under the middle on some sides.
        for (var tried = 1; tried < Tries && IsSeenAt(place - aside, model.Entity); tried++) aside = NextSide();
        handle.Glide.Start(view, models.ToLocal(place - aside - room));
        handle.LookedAt.Set(place - aside);
    }

    private static bool IsSeenAt(Vector3 place, Entity part) =>
        part.World.Rays.Cast(new Ray(place with { Z = 0 }, -Vector3.UnitZ), out var hit, float.PositiveInfinity, BodyHits.Layers) && hit.Entity == part;

    /// <summary>A question takes away what covers its answer as the view looks at it; from another side it may not be seen at all.</summary>
    private void TurnBack(Transform body)
    {
        if (camera_params.Parse(view.vevaNoun.camera_params) is not { } pose) return;
        if (MathF.Abs(Quaternion.Dot(body.Rotation, Angles.FromEuler(PublicTools.vector2Vecotor(pose.parent_rot)))) < SameTurn) view.ChangeCamera(pose);
    }

    private Vector3 NextSide()
    {
        angle += Turn;
        return new(Across * MathF.Cos(angle), Up * MathF.Sin(angle), 0);
    }
}
