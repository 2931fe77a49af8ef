namespace Osmer.Core.Data;

/// <summary>The numbers of a camera text side by side, for whoever moves a camera number by number. Nothing in this program uses it.</summary>
public record struct CameraParamsVector3(
    float parent_pos_x,
    float parent_pos_y,
    float parent_pos_z,
    float parent_rot_x,
    float parent_rot_y,
    float parent_rot_z,
    float parent_scale_x,
    float parent_scale_y,
    float parent_scale_z,
    float child_pos_x,
    float child_pos_y,
    float child_pos_z)
{
    /// <summary>Takes over how the handle stands; the models below it stay at 0.</summary>
    public CameraParamsVector3(camera_params camera)
        : this(
            camera.parent_pos.x,
            camera.parent_pos.y,
            camera.parent_pos.z,
            camera.parent_rot.x,
            camera.parent_rot.y,
            camera.parent_rot.z,
            camera.parent_scale.x,
            camera.parent_scale.y,
            camera.parent_scale.z,
            0,
            0,
            0)
    {
    }
}
