/*
 * Builds a small scene of two cameras, a light and the bones under one root entity, which Dispose
 * destroys. The constructor places all of it before it starts the routine that turns the pivot
 * with the pointer. Each frame that routine compares the pointer with where it was a frame ago.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>The skeleton on the cover of the first start: a drag turns it while the rest of the body is built.</summary>
internal sealed class SkeletonPreview : IDisposable
{
    private const float DegreesPerPixel = 0.5f;

    /// <summary>Where the cover has its picture of the body, in shares of the window from the bottom left.</summary>
    private static readonly Rect LandscapePlace = new(0.58f, 0f, 0.42f, 1f), PortraitPlace = new(0f, 0.36f, 1f, 0.56f);

    private readonly World world;
    private readonly Entity root;

    public SkeletonPreview(World world, PartSet bones, Colour ground)
    {
        this.world = world;
        root = new Entity(world, nameof(SkeletonPreview));
        world.Routines.Start(root, FollowDrags(Place(bones, ground)));
    }

    public void Dispose() => root.DestroyNow();

    /// <summary>
    /// The first finger goes before the mouse; null means that nothing is pressed.
    /// </summary>
    private Vector2? Pointer => world.Input.Touches is [var finger, ..] ? finger.Position
        : world.Input.MouseHeld(MouseButton.Left) ? world.Input.MousePosition : null;

    private IEnumerator<Step?> FollowDrags(Entity pivot)
    {
        for (Vector2? last = null; ; last = Pointer)
        {
            yield return null;
            // If either position is null, so is the difference: a new press turns nothing until it
            // moves. 40 pixels to the right turn the pivot by -20 degrees.
            if (Pointer - last is { X: not 0 } moved) pivot.Transform.LocalEuler += new Vector3(0, -moved.X * DegreesPerPixel, 0);
        }
    }

    private Entity Place(PartSet bones, Colour ground)
    {
        // Its layer mask is empty, so it only fills the ground; the eye, with the higher order,
        // draws the bones in its share of the window.
        var backdrop = new Entity(world, "Backdrop", root).AddComponent<Camera>();
        (backdrop.ClearColour, backdrop.LayerMask) = (ground, 0);
        var eye = new Entity(world, "Eye", root);
        eye.Transform.Euler = new Vector3(0, 180, 0);
        var camera = eye.AddComponent<Camera>();
        (camera.ClearColour, camera.Order, camera.ViewRect) = (ground, 1, world.Screen.Width >= world.Screen.Height ? LandscapePlace : PortraitPlace);
        new Entity(world, "Light", root).AddComponent<DirectionalLight>();
        var pivot = new Entity(world, "Pivot", root);
        pivot.Transform.Position = new Vector3(0, 0, -4.5f);
        var body = bones.Instantiate(world, pivot);
        var heights = body.GetAllInChildren<MeshDrawing>().Select(bone => bone.Transform.Position.Y).ToList();
        // Puts the middle between lowest and highest bone just below the pivot: heights of 0 and
        // 1.8 give -0.93. Without any MeshDrawing, Min throws.
        body.Transform.LocalPosition = new Vector3(0, -(heights.Min() + heights.Max()) / 2 - 0.03f, 0);
        return pivot;
    }
}
