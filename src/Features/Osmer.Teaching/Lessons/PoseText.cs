using System.Numerics;

namespace Osmer.Teaching;

/// <summary>The pose of the body in front as one short text, for the steps of a lesson.</summary>
internal static class PoseText
{
    /// <summary>What is lost when angles are reckoned back and forth, and never seen.</summary>
    private const float Rounding = 1e-4f;

    private static Vector3[]? Now => ShotManager.instance.GetModelPosition() is { } pose
        ? Array.ConvertAll([pose.axis_pos, pose.axis_rot, pose.axis_scale, pose.parent_pos, pose.parent_rot, pose.cam_pos], PublicTools.vector2Vecotor)
        : null;

    public static string? Take() => Now is { } vectors ? string.Join(' ', vectors.Select(vector => HandSteps.Text(vector))) : null;

    /// <summary>Whoever has just brought the body there keeps the picture fitted to it.</summary>
    public static void Apply(string text)
    {
        if (!IsNow(text) && Read(text) is { } pose) ShotManager.instance.changeModelPosition(pose);
    }

    /// <summary>None when the text is no pose.</summary>
    public static touch_params? Read(string text) =>
        Array.ConvertAll(text.Split(' '), PublicTools.Str2Vector3) is not [var place, var turn, var scale, var partsPlace, var partsTurn, var camera] ? null : new()
        {
            axis_pos = PublicTools.Vector2vecotor(place),
            axis_rot = PublicTools.Vector2vecotor(turn),
            axis_scale = PublicTools.Vector2vecotor(scale),
            parent_pos = PublicTools.Vector2vecotor(partsPlace),
            parent_rot = PublicTools.Vector2vecotor(partsTurn),
            cam_pos = PublicTools.Vector2vecotor(camera),
        };

    /// <summary>The body stands so.</summary>
    public static bool IsNow(string text) => Now?.Zip(Array.ConvertAll(text.Split(' '), PublicTools.Str2Vector3)).All(pair => IsSame(pair.First, pair.Second)) == true;

    /// <summary>Steps that do nothing but move the body, so that their pose says it all.</summary>
    public static bool IsMovement(ActionType type) =>
        type is ActionType.Rotation or ActionType.Zoom or ActionType.MouseRollWheel or ActionType.Pan or ActionType.DoubleChoose;

    /// <summary>A step that moves the body, whatever else it does.</summary>
    public static bool Moves(RecordItem step) => step.pose is not null || IsMovement(step.type);

    /// <summary>Of angles, a full turn more is the same.</summary>
    private static bool IsSame(Vector3 one, Vector3 other)
    {
        var way = Vector3.Abs(one - other);
        return new[] { way.X, way.Y, way.Z }.All(amount => amount < Rounding || MathF.Abs(amount - 360) < Rounding);
    }
}
