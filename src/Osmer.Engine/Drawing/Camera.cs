using System.Numerics;

namespace Osmer.Engine;

/// <summary>Looks at the world along its own z axis and draws what it sees into a part of the screen or a texture.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    /// <summary>From this order on a camera is seen over a backdrop; those below it rest while there is one.</summary>
    public const float OverBackdropOrder = 20;

    /// <summary>The upright angle of view in degrees, unless the picture of another lens is shown.</summary>
    public const float UsualFieldOfView = 27;

    private float fieldOfView = UsualFieldOfView, near = 0.3f, far = 10000f, order;
    private Framing framing = Framing.None;
    private Matrix4x4 travel = Matrix4x4.Identity;
    private Rect viewRect = Rect.Unit;
    private int layerMask = RayCaster.AllLayers;
    private Colour clearColour = Colour.FromHex("1A1A1A");
    private bool clearsColour = true;
    private bool showsOutlines = true;
    private RenderTexture? target;

    /// <summary>The upright angle of view in degrees.</summary>
    public float FieldOfView { get => fieldOfView; set => Set(ref fieldOfView, value); }

    public float Near { get => near; set => Set(ref near, value); }

    public float Far { get => far; set => Set(ref far, value); }

    /// <summary>Cameras draw in rising order, later ones on top.</summary>
    public float Order { get => order; set => Set(ref order, value); }

    /// <summary>The share of the screen or texture that is drawn on.</summary>
    public Rect ViewRect { get => viewRect; set => Set(ref viewRect, value); }

    /// <summary>How the picture is moved and enlarged. Camera and things stay where they are.</summary>
    public Framing Framing { get => framing; set => Set(ref framing, value); }

    /// <summary>Moves, turns and scales what the camera sees before it looks at it, as while a picture travels from one pose to another. Nothing in the world moves.</summary>
    public Matrix4x4 Travel { get => travel; set => Set(ref travel, value); }

    /// <summary>Changes with whatever moves the picture on the screen while camera and things stay where they are.</summary>
    public (Framing Framing, Matrix4x4 Travel, Rect PixelRect) Placing => (framing, travel, PixelRect);

    /// <summary>The layers that are seen: bit n stands for layer n.</summary>
    public int LayerMask { get => layerMask; set => Set(ref layerMask, value); }

    public Colour ClearColour { get => clearColour; set => Set(ref clearColour, value); }

    /// <summary>Off: what cameras before this one drew stays, as the ground of this picture.</summary>
    public bool ClearsColour { get => clearsColour; set => Set(ref clearsColour, value); }

    /// <summary>Whether the lines around outlined parts are drawn.</summary>
    public bool ShowsOutlines { get => showsOutlines; set => Set(ref showsOutlines, value); }

    /// <summary>Where the picture goes; null is the screen.</summary>
    public RenderTexture? Target { get => target; set => Set(ref target, value); }

    /// <summary>A backdrop takes the screen from it, wholly or in part.</summary>
    public bool YieldsToBackdrop => World.Drawings.HasBackdrop && (Order < OverBackdropOrder || viewRect != Rect.Unit);

    /// <summary>The drawn-on rectangle in pixels of the screen or texture.</summary>
    public Rect PixelRect
    {
        get
        {
            float width = target?.Width ?? World.Screen.Width, height = target?.Height ?? World.Screen.Height;
            return new Rect(viewRect.X * width, viewRect.Y * height, viewRect.Width * width, viewRect.Height * height);
        }
    }

    /// <summary>The camera of a world that is tagged as the main one and switched on.</summary>
    public static Camera? Main(World world) => world.FindWithTag(MainTag)?.Get<Camera>();

    /// <summary>Draws into the target at once and copies that; for a camera that is switched off, so that it costs nothing between its pictures.</summary>
    /// <returns>None while the card lacks some of the meshes or the screen's own picture is half finished, and where nothing is drawn at all.</returns>
    public Picture? TakePicture() => World.Drawings.Photographer?.Invoke(this);

    /// <summary>The ray from the near plane on through a point of the screen.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var start = ScreenToWorld(new Vector3(point, near));
        return new Ray(start, start - Unsee(Vector3.Zero));
    }

    /// <summary>The pixel at which a point is seen; z is its depth in front of the camera, negative behind it.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, WorldToView());
        var rect = PixelRect;
        var place = framing.Apply(seen.AsVector2() * 0.5f / (Slope * (seen.Z == 0f ? float.Epsilon : seen.Z))) * rect.Height;
        return new Vector3(rect.X + rect.Width * 0.5f + place.X, rect.Y + rect.Height * 0.5f + place.Y, seen.Z);
    }

    /// <summary>
    /// The flat box around points in the plain picture, whatever moves or enlarges it now: in shares of its height from its middle.
    /// What lies behind the camera doesn't count.
    /// </summary>
    /// <param name="points">The points.</param>
    /// <param name="toWorld">Brings them into the world.</param>
    /// <param name="step">Only each so many-th is looked at.</param>
    /// <param name="within">What lies beside this part of the picture doesn't count either.</param>
    public Bounds Project(ReadOnlySpan<Vector3> points, in Matrix4x4 toWorld, int step = 1, Rect? within = null)
    {
        var (from, to, bottom, top) = within is { } room ? (room.X, room.Right, room.Y, room.Top) : (float.MinValue, float.MaxValue, float.MinValue, float.MaxValue);
        var toView = toWorld * PlainView();
        var (left, right, low, high, enlarged) = (float.PositiveInfinity, float.NegativeInfinity, float.PositiveInfinity, float.NegativeInfinity, 0.5f / Slope);
        for (var i = 0; i < points.Length; i += step)
        {
            // In plain numbers: code compiled ahead would call the methods of vectors one by one, for 200,000 points in a frame.
            var (x, y, z) = (points[i].X, points[i].Y, points[i].Z);
            var depth = x * toView.M13 + y * toView.M23 + z * toView.M33 + toView.M43;
            if (depth <= near) continue;
            var size = enlarged / depth;
            var across = (x * toView.M11 + y * toView.M21 + z * toView.M31 + toView.M41) * size;
            var up = (x * toView.M12 + y * toView.M22 + z * toView.M32 + toView.M42) * size;
            if (across < from || across > to || up < bottom || up > top) continue;
            if (across < left) left = across;
            if (across > right) right = across;
            if (up < low) low = up;
            if (up > high) high = up;
        }

        return left > right ? Bounds.Empty : new Bounds(new Vector3(left, low, 0), new Vector3(right, high, 0));
    }

    /// <summary>The point that is seen at a pixel in a given depth (z) in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 pointAndDepth)
    {
        var rect = PixelRect;
        var place = new Vector2(pointAndDepth.X - rect.X - rect.Width * 0.5f, pointAndDepth.Y - rect.Y - rect.Height * 0.5f) / rect.Height;
        var seen = new Vector3(framing.TakeBack(place) * 2f * Slope * pointAndDepth.Z, pointAndDepth.Z);
        return Unsee(seen);
    }

    /// <summary>Half of the height that is seen at depth 1.</summary>
    internal float Slope => MathF.Tan(fieldOfView * MathF.PI / 360f);

    /// <summary>How the view space becomes the picture: scales of x and y, then scale and offset of the depth.</summary>
    internal Vector4 Projection
    {
        get
        {
            var rect = PixelRect;
            return new Vector4(framing.Size * rect.Height / (rect.Width * Slope), framing.Size / Slope, (far + near) / (far - near), -2f * far * near / (far - near));
        }
    }

    /// <summary>How far the framing moves the picture, in halves of its width and height.</summary>
    internal Vector2 Shift => new(2f * framing.Way.X * PixelRect.Height / PixelRect.Width, 2f * framing.Way.Y);

    /// <summary>Into the space with x to the right, y up and z away from the camera. Scale has no say in it.</summary>
    internal Matrix4x4 WorldToView()
    {
        var matrix = PlainView();
        if (travel.IsIdentity) return matrix;
        // Larger and as much farther away is the same picture, but depths and sizes stay those of the world.
        var scale = new Vector3(travel.M11, travel.M12, travel.M13).Length();
        return travel * matrix * Matrix4x4.CreateScale(1f / scale);
    }

    private Matrix4x4 PlainView()
    {
        var turnBack = Quaternion.Conjugate(Transform.Rotation);
        var matrix = Matrix4x4.CreateFromQuaternion(turnBack);
        matrix.Translation = -Vector3.Transform(Transform.Position, turnBack);
        return matrix;
    }

    /// <summary>The point of the world that lies at a place of the space that the camera sees.</summary>
    private Vector3 Unsee(Vector3 seen)
    {
        if (travel.IsIdentity) return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
        return Matrix4x4.Invert(WorldToView(), out var back) ? Vector3.Transform(seen, back) : Transform.Position;
    }

    protected override void OnEnabled() => World.Drawings.AddCamera(this);

    protected override void OnDisabled() => World.Drawings.RemoveCamera(this);

    protected override void CopyFrom(Component source)
    {
        var template = (Camera)source;
        (fieldOfView, near, far, order) = (template.fieldOfView, template.near, template.far, template.order);
        (viewRect, layerMask, clearColour, clearsColour) = (template.viewRect, template.layerMask, template.clearColour, template.clearsColour);
        (showsOutlines, target) = (template.showsOutlines, template.target);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) World.Drawings.CamerasChanged();
    }
}
