/*
 * Builds a small world with a main camera and a body holding one ball, for tests that move the
 * body by gestures. World and input belong to Hand, so disposing of Hand ends the bench.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Core;

namespace Osmer.Viewer.Tests.Models;

/// <summary>A body of one ball in front of the main camera, moved by gestures.</summary>
internal sealed class BodyBench : IDisposable
{
    public BodyBench()
    {
        var eye = new Entity(World, "Camera") { Tag = Camera.MainTag };
        eye.Transform.Euler = new Vector3(0, 180, 0);
        Eye = eye.AddComponent<Camera>();
        Body = new Entity(World, "New Entita");
        Body.Transform.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        ModelParent = new Entity(World, "ModelParent", Body);
        Part = new Entity(World, "Part", ModelParent);
        Part.Transform.LocalPosition = new Vector3(0.2f, 0.3f, 0);
        Part.AddComponent<MeshCollider>().Mesh = MeshShapes.Ball(0.4f);
    }

    /// <summary>
    /// Made by an initialiser, which runs before the constructor's body; the constructor can
    /// therefore already use World, which is reached through Hand.
    /// </summary>
    public GestureBench Hand { get; } = new();

    public World World => Hand.Viewer.World;

    public Camera Eye { get; }

    public Entity Body { get; }

    public Entity ModelParent { get; }

    public Entity Part { get; }

    public Vector3 ScreenPlace(Vector3 point) => Eye.WorldToScreen(point);

    public void Dispose() => Hand.Dispose();
}
