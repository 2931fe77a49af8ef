using System.Numerics;
using Newtonsoft.Json;

namespace Osmer.Marks.Convert3DMark;

/// <summary>The earlier product's rig, whose camera went round a body that stood still; here the body moves instead.</summary>
public sealed class EarlierRig
{
    private const string File = "earlier/KORV.json";

    /// <summary>From here the earlier camera saw the body as large as a view begins with it.</summary>
    private const float UsualDistance = 12.4f;
    private const float RestingDepth = -4.5f;

    /// <summary>How the earlier body was turned, in degrees.</summary>
    public vector3 oldModel = new();

    /// <summary>Nothing when its file can't be read.</summary>
    public static EarlierRig? Load()
    {
        try
        {
            return Json.Read<EarlierRig>(Osmer_DirFiles.GetJsonForStreamingAssets(File) ?? "") ?? throw new JsonException($"'{File}' is missing or empty.");
        }
        catch (JsonException error)
        {
            osmer_log.error_log("obj load failed:  " + error.Message);
            return null;
        }
    }

    /// <summary>Moves a body so that it is seen as the earlier camera saw it; a camera that stood in the body changes nothing.</summary>
    public void ConvertCamera(camera_params pose, Transform root)
    {
        var axis = PublicTools.vector2Vecotor(pose.camera_parent_pos);
        var intoAxis = Quaternion.Inverse(Angles.FromEuler(PublicTools.vector2Vecotor(pose.camera_parent_rot)));
        var seenFrom = axis + Vector3.Transform(PublicTools.vector2Vecotor(pose.camera_pos) - axis, intoAxis);
        var scale = root.LocalScale * Math.Abs(UsualDistance / seenFrom.Z);
        if (!float.IsNormal(scale.Z)) return;
        root.Rotation = intoAxis * Angles.FromEuler(PublicTools.vector2Vecotor(oldModel));
        root.LocalScale = scale;
        root.LocalPosition = new Vector3(-seenFrom.X * scale.Z, -seenFrom.Y * scale.Z, RestingDepth);
    }
}
