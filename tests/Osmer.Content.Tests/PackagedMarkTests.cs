/*
 * Checks that the balls of a stored mark still lie on the parts whose names they bear. Each ball's
 * place in the room is taken back through the pose of the last view into the description's
 * millimetres, and there the named part's shape gives the distance.
 */
using System.Numerics;
using System.Text.Json;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>The sample of a mark is stored in the places of the room, so whoever moves the body learns here when it stays behind.</summary>
public sealed class PackagedMarkTests
{
    [Fact]
    public void Its_balls_lie_on_the_parts_that_they_name()
    {
        var content = Path.Combine(SampleContentTests.Root(), "content");
        var (body, names) = (Description.Read(Path.Combine(content, "body")), PartNames.Read(Path.Combine(content, "body")));
        using var mark = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "packaged", "mk_3443439268_reader.txt")));
        JsonElement[] views = [.. mark.RootElement.GetProperty("markerViews").EnumerateArray()];

        // It was saved with the body as its last view shows it.
        using var pose = Inner(views[^1], "mvCameraParams");
        // Only the turn about the upright axis is undone.
        var turn = Quaternion.Inverse(Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(Read(pose, "parent_rot").Y)));
        foreach (var label in views.SelectMany(view => view.GetProperty("markerViewLabelList").EnumerateArray()))
        {
            using var ball = Inner(label, "ballCameraParams");
            // Undoes the pose from the outside in: first the shift, then the turn, then the scale.
            var inBody = Vector3.Transform(Read(ball, "pos") - Read(pose, "child_pos"), turn) / Read(pose, "parent_scale");
            // X is mirrored between room and description: (0.02, 0.1, 0.05) becomes (-20, 100, 50)
            // before the origin is added.
            var place = inBody * new Vector3(-1000, 1000, 1000) + BuiltPart.Origin;
            var name = label.GetProperty("smName").GetString()!;
            // Single throws unless exactly one part bears the name.
            var part = body.Parts.Single(part => "LR".Any(side => names.All(part, side).Any(naming => naming.Name == name)));
            // A ball on the right is mirrored, so both sides are measured against the same shape.
            var away = part.Shape.Distance(place with { X = MathF.Abs(place.X) });
            Assert.True(MathF.Abs(away) < 3, $"{name} lies {away:0} mm from its ball");
        }
    }

    /// <summary>
    /// The property holds JSON as a string, which needs parsing again.
    /// </summary>
    private static JsonDocument Inner(JsonElement element, string text) => JsonDocument.Parse(element.GetProperty(text).GetString()!);

    private static Vector3 Read(JsonDocument pose, string name)
    {
        var vector = pose.RootElement.GetProperty(name);
        return new(vector.GetProperty("x").GetSingle(), vector.GetProperty("y").GetSingle(), vector.GetProperty("z").GetSingle());
    }
}
