using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Draws the small picture of an area on its part, as lists show it.</summary>
public static class AreaIcon
{
    public const string Folder = "BZJG/icons";

    private const int Width = 192, Height = 120;

    /// <summary>Millimetres that the picture's height shows at the least.</summary>
    private const float LeastSpan = 60;

    /// <summary>The content server has it there.</summary>
    public static string AddressOf(string name) => $"/{Folder}/{name}.png";

    public static void Save(string path, IReadOnlyList<BuiltPart> aids, IEnumerable<Mesh> parts, Vector3 from)
    {
        var eye = from != default ? Vector3.Normalize(from) : AreaCamera.Direction(aids.Aggregate(Vector3.Zero, (sum, aid) => sum + aid.Facing));
        var view = new View("", eye, MathF.Abs(eye.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        var box = aids.SelectMany(aid => aid.Mesh.Positions).Aggregate(Bounds.Empty, (all, point) => all.With(view.Turn(point)));
        var scale = MathF.Max(LeastSpan / Height, 1.4f * MathF.Max(box.Size.X / Width, box.Size.Y / Height));
        var picture = new Picture(Width, Height, false);
        picture.Draw([.. parts, .. aids.Select(aid => aid.Mesh)], view, 0, 0, Width, Height, box.Centre, scale, float.MaxValue);
        picture.Save(path);
    }
}
