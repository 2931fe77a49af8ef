/*
 * Checks that a camera text is completed so that the chosen parts appear in the middle, that
 * mirroring a camera suits the mirrored part, and that a recorded camera with vectors missing is
 * refused. The first check rebuilds the pose from the vectors in the resulting JSON.
 */
using System.Numerics;
using System.Text.Json;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests;

public class CameraTextTests
{
    /// <summary>
    /// The boxes are chosen for easy centres: Hand has (0.4, 0.2, 0.1), Foot (0.05, -0.85, 0.15),
    /// and the box around both (0.25, -0.3, 0.15). The case with Foot:2 expects the centre of Hand
    /// alone.
    /// </summary>
    private static readonly PartList Body = new(
    [
        new PartEntry { Name = "Hand", Set = "GG", Lowest = new Vector3(0.3f, 0.1f, 0), Highest = new Vector3(0.5f, 0.3f, 0.2f) },
        new PartEntry { Name = "Foot", Set = "GG", Lowest = new Vector3(0, -0.9f, 0), Highest = new Vector3(0.1f, -0.8f, 0.3f) },
    ]);

    /// <summary>The body hangs at the pivot by its model parent; what the view is about must lie in the pivot, however it is turned.</summary>
    [Theory]
    [InlineData("fit", "Hand", 0.4f, 0.2f, 0.1f)]
    [InlineData("fit left zoom=0.5", "Hand Foot:2", 0.4f, 0.2f, 0.1f)]
    [InlineData("fit 20,130,0", "Hand Foot", 0.25f, -0.3f, 0.15f)]
    [InlineData("fit above on=Foot", "Hand Foot", 0.05f, -0.85f, 0.15f)]
    public void What_the_view_shows_lies_in_the_middle(string text, string parts, float x, float y, float z)
    {
        var camera = JsonDocument.Parse(CameraText.Complete(text, new RowContext(Body, parts))).RootElement;
        Vector3 Vector(string name) => new(camera.GetProperty(name).GetProperty("x").GetSingle(), camera.GetProperty(name).GetProperty("y").GetSingle(), camera.GetProperty(name).GetProperty("z").GetSingle());
        var turn = Vector("parent_rot") * (MathF.PI / 180);
        // With row vectors the leftmost matrix acts first: scale, turn about X, turn about Y, then
        // shift.
        var pose = Matrix4x4.CreateScale(Vector("parent_scale")) * Matrix4x4.CreateRotationX(turn.X) * Matrix4x4.CreateRotationY(turn.Y) * Matrix4x4.CreateTranslation(Vector("child_pos"));

        // X changes its sign between the part list and the model's space, so the centre is negated
        // here.
        var shown = Vector3.Transform(new Vector3(-x, y, z), pose);
        Assert.Equal(0, Vector3.Distance(shown, Vector("parent_pos")), 0.001f);
    }

    [Fact]
    public void A_mirrored_camera_shows_the_other_hand_the_same_way()
    {
        var hand = Body.Find("Hand")!;
        // Negating X swaps the ends of the range: 0.3 to 0.5 becomes -0.5 to -0.3, so each new
        // bound comes from the opposite old one.
        var other = hand with { Lowest = hand.Lowest with { X = -hand.Highest.X }, Highest = hand.Highest with { X = -hand.Lowest.X } };
        Assert.Equal(CameraText.Fit([other], new(20, -130, -30), 1), CameraText.Mirrored(CameraText.Fit([hand], new(20, 130, 30), 1)));
    }

    [Fact]
    public void A_recorded_camera_needs_all_its_vectors() =>
        Assert.Contains("child_pos", Assert.Throws<FormatException>(() => CameraText.Complete("""{"parent_pos":{"x":0.0,"y":0.0,"z":-4.5}}""", new RowContext(Body, "Hand"))).Message);
}
