using System.Numerics;
using Newtonsoft.Json;

namespace Osmer.Core.Data;

/// <summary>The pose of a model view: its model parent, its rotation handle and the camera.</summary>
public sealed class touch_params
{
    public vector3 parent_rot = new();
    public vector3 parent_pos = new();
    public vector3 axis_rot = new();
    public vector3 axis_pos = new();
    public vector3 axis_scale = new();
    public vector3 cam_pos = new();

    /// <summary>Whether a body can stand so: every number is one, and no scale is zero.</summary>
    [JsonIgnore]
    public bool IsPose =>
        new[] { parent_rot, parent_pos, axis_rot, axis_pos, axis_scale, cam_pos }.All(value => value.IsFinite)
        && axis_scale.x * axis_scale.y * axis_scale.z != 0;

    /// <summary>Brings a point among the models of a body that stands so into the world.</summary>
    [JsonIgnore]
    public Matrix4x4 ModelsToWorld =>
        Matrix4x4.CreateScale(PublicTools.vector2Vecotor(axis_scale)) * Matrix4x4.CreateFromQuaternion(Angles.FromEuler(PublicTools.vector2Vecotor(parent_rot))) * Matrix4x4.CreateTranslation(PublicTools.vector2Vecotor(parent_pos));

    /// <summary>Where a point of the world lies among the models of a body that stands so.</summary>
    public Vector3 ToModels(Vector3 point) =>
        Vector3.Transform(point - PublicTools.vector2Vecotor(parent_pos), Quaternion.Inverse(Angles.FromEuler(PublicTools.vector2Vecotor(parent_rot)))) / PublicTools.vector2Vecotor(axis_scale);
}
