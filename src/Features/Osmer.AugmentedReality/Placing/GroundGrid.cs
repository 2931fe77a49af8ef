/*
 * Draws a fading square grid where the room camera sees the card. OnCreated makes a plate with a
 * texture drawn once, and OnLateUpdate moves and tints it each frame. The texture's colour is
 * plain white and only its alpha varies, so TargetColor can change without a new drawing.
 */
using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>A grid on the plane of the card; while none is seen, it lies where one would be seen well.</summary>
public sealed class GroundGrid : Component
{
    public static readonly Colour DefaultColour = Colour.FromHex("FFB020");

    private const int Pixels = 512, Cells = 16;
    private const float LineWidth = 1.6f, SideMillimetres = 480;

    /// <summary>Any would do, for the grid is never seen with a body.</summary>
    private const float MetresPerMillimetre = 0.005f;

    /// <summary>
    /// Used while the camera has a picture but no card pose; in millimetres, like the poses of
    /// cards.
    /// </summary>
    private static readonly CardPose Suggested = new(new Vector3(0, -40, -750), Angles.FromEuler(40, 0, 0));

    private MeshDrawing lines = null!;

    public Colour TargetColor { get; set; } = DefaultColour;

    protected override void OnCreated() => lines = new Entity(World, "Grid", Entity).AddComponent(new MeshDrawing
    {
        Mesh = MeshShapes.Plate(),
        Surface = Surface.Unlit,
        Texture = new Texture(Draw()) { HasHoles = true },
        Enabled = false,
    });

    protected override void OnLateUpdate()
    {
        var seen = RoomCamera.Current.Seen;
        var pose = seen?.Pose ?? Suggested;
        lines.Enabled = seen is not null;
        lines.Look = PartLook.Own.Dyed(TargetColor, 1).Faded(0.9f);
        // Position and size share one scale, so the side is 480 * 0.005 = 2.4 units. The quarter
        // turn is applied before the card's own rotation.
        lines.Transform.SetLocalPose(pose.Position * MetresPerMillimetre, pose.Rotation * Angles.FromEuler(90, 0, 0), new Vector3(SideMillimetres * MetresPerMillimetre));
    }

    /// <summary>
    /// No late update runs while this is disabled, so the drawing must be hidden here.
    /// </summary>
    protected override void OnDisabled() => lines.Enabled = false;

    protected override void OnDestroyed() => lines.Texture?.Dispose();

    /// <summary>White lines that fade towards the rim.</summary>
    private static Picture Draw()
    {
        const float cell = (float)Pixels / Cells;
        var picture = new Picture(Pixels, Pixels);
        Array.Fill(picture.Pixels, byte.MaxValue);
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var point = new Vector2(i % Pixels, i / Pixels) - new Vector2((Pixels - 1) / 2f);
            // The remainder is the signed distance to the nearest multiple of the 32-pixel cell:
            // 255.5 gives -0.5, half a pixel from a line.
            var toLine = MathF.Min(MathF.Abs(MathF.IEEERemainder(point.X, cell)), MathF.Abs(MathF.IEEERemainder(point.Y, cell)));
            // Stays at 1 up to 0.6 of the half width, about 154 pixels from the centre, and
            // reaches 0 at 256, which leaves the corners empty.
            var fade = Math.Clamp(2.5f * (1 - point.Length() / (Pixels / 2)), 0, 1);
            // Writes only the fourth byte, the alpha. Before the fade, a distance of 0.5 is
            // opaque, 1.5 gives a tenth, and 1.6 or more nothing, which softens the edges.
            picture.Pixels[i * 4 + 3] = (byte)(byte.MaxValue * fade * Math.Clamp(LineWidth - toLine, 0, 1));
        }

        return picture;
    }
}
