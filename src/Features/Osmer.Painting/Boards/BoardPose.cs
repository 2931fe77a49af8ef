using System.Globalization;
using System.Numerics;

namespace Osmer.Painting;

/// <summary>How the parts stood in the world when a board was made, where the board hangs among them, and what the depth slider said.</summary>
public sealed record BoardPose(Quaternion ModelRotation, Quaternion BoardRotation, Vector3 ModelPosition, Vector3 BoardPosition, Vector3 ModelScale, float Depth)
{
    private static readonly int[] Lengths = [4, 4, 3, 3, 3, 1];

    /// <summary>For a board that faces the camera at a distance.</summary>
    public static BoardPose Facing(Camera eye, float distance, Transform models, float depth) => new(
        models.Rotation, Quaternion.Inverse(models.Rotation) * eye.Transform.Rotation,
        models.Position, models.ToLocal(eye.Transform.Position + eye.Transform.Forward * distance), models.WorldScale, depth);

    /// <summary>Nothing for a text that is no pose.</summary>
    public static BoardPose? PMRead(string? drawPostion)
    {
        float[][] parts = [.. (drawPostion ?? "").Split('|').Select(part => Array.ConvertAll(part.Split(','), Number))];
        if (!parts.Select(part => part.Length).SequenceEqual(Lengths) || !parts.SelectMany(part => part).All(float.IsFinite)) return null;
        if (parts[..2].Any(turn => new Vector4(turn) == Vector4.Zero) || parts[4].Any(scale => scale <= 0)) return null;
        return new BoardPose(Turn(parts[0]), Turn(parts[1]), new Vector3(parts[2]), new Vector3(parts[3]), new Vector3(parts[4]), parts[5][0]);

        static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : float.NaN;
        static Quaternion Turn(float[] numbers) => Quaternion.Normalize(new Vector4(numbers).AsQuaternion());
    }

    /// <summary>How high the view is at a distance from the camera.</summary>
    /// <param name="distance">In metres.</param>
    /// <param name="fieldOfView">Its upright angle of view. Nobody paints with another than the usual one.</param>
    public static float ViewHeight(float distance, float fieldOfView = Camera.UsualFieldOfView) => 2 * distance * MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);

    public string PMSave()
    {
        Vector4[] parts = [ModelRotation.AsVector4(), BoardRotation.AsVector4(), new(ModelPosition, 0), new(BoardPosition, 0), new(ModelScale, 0), new(Depth)];
        return string.Join('|', parts.Zip(Lengths, (part, length) =>
            string.Join(',', Enumerable.Range(0, length).Select(i => part[i].ToString("G7", CultureInfo.InvariantCulture)))));
    }

    /// <summary>Hangs a plate where it was made, as high as the view was there; neither the shape of today's window nor the lens of a camera in the room has a say.</summary>
    public void Hang(Plate plate, Camera eye)
    {
        var middle = ModelPosition + Vector3.Transform(BoardPosition * ModelScale, ModelRotation);
        var height = ViewHeight(Math.Abs(Vector3.Dot(middle - eye.Transform.Position, eye.Transform.Forward))) / ModelScale.Y;
        plate.Transform.SetLocalPose(BoardPosition, BoardRotation, new Vector3(height * plate.Size.X / plate.Size.Y, height, height));
    }

    /// <summary>Brings the parts back to where they stood. The body's pivot may have wandered among them since.</summary>
    public void Restore(Transform models)
    {
        var body = models.Parent!;
        body.LocalScale *= ModelScale / models.WorldScale;
        body.Rotation = ModelRotation * Quaternion.Inverse(models.LocalRotation);
        body.Position += ModelPosition - models.Position;
    }
}
