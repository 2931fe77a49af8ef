namespace Osmer.Teaching;

/// <summary>The pose of the body in front as one short text, for the steps of a lesson.</summary>
internal static class PoseText
{
    public static string? Take() => ShotManager.instance.GetModelPosition() is { } pose
        ? string.Join(' ', new[] { pose.axis_pos, pose.axis_rot, pose.axis_scale, pose.parent_pos, pose.parent_rot, pose.cam_pos }
            .Select(value => HandSteps.Text(PublicTools.vector2Vecotor(value))))
        : null;

    public static void Apply(string text)
    {
        var vectors = Array.ConvertAll(text.Split(' '), word => PublicTools.Vector2vecotor(PublicTools.Str2Vector3(word)));
        if (vectors is not [var place, var turn, var scale, var partsPlace, var partsTurn, var camera]) return;
        ShotManager.instance.changeModelPosition(new()
        {
            axis_pos = place,
            axis_rot = turn,
            axis_scale = scale,
            parent_pos = partsPlace,
            parent_rot = partsTurn,
            cam_pos = camera,
        });
    }

    /// <summary>Steps that do nothing but move the body, so that their pose says it all.</summary>
    public static bool IsMovement(ActionType type) =>
        type is ActionType.Rotation or ActionType.Zoom or ActionType.MouseRollWheel or ActionType.Pan or ActionType.DoubleChoose;
}
