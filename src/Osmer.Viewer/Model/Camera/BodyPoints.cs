using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Points all over a body, by which it is quickly told how much of a picture it takes, however it stands.</summary>
public sealed class BodyPoints
{
    /// <summary>The whole is so many times as large as what lies between two of them.</summary>
    private const float Fineness = 64;

    private readonly Camera camera;
    private readonly Vector3[] points;

    /// <param name="camera">What takes the picture.</param>
    /// <param name="models">What holds the parts.</param>
    /// <param name="places">Places of the world all over them.</param>
    public BodyPoints(Camera camera, Transform models, Vector3[] places)
    {
        this.camera = camera;
        Matrix4x4.Invert(models.LocalToWorld, out var toModels);
        for (var i = 0; i < places.Length; i++) places[i] = Vector3.Transform(places[i], toModels);
        var size = Bounds.Of(places).Size;
        var apart = MathF.Max(size.X, MathF.Max(size.Y, size.Z)) / Fineness;
        points = [.. places.DistinctBy(place => Vector3.Round(place / apart))];
    }

    /// <summary>The rectangle around it in the plain picture; none where nothing of it is seen.</summary>
    /// <param name="models">Where the models stand.</param>
    /// <param name="within">What lies beside this part of the picture doesn't count.</param>
    public Rect? Find(in Matrix4x4 models, Rect? within = null) => SeenParts.RectOf(camera.Project(points, models, within: within));
}
