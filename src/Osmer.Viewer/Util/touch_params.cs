namespace Osmer.Viewer.Util;

/// <summary>The pose of a model view: its model parent, its rotation handle and the camera.</summary>
public sealed class touch_params
{
    public vector3 parent_rot = new();
    public vector3 parent_pos = new();
    public vector3 axis_rot = new();
    public vector3 axis_pos = new();
    public vector3 axis_scale = new();
    public vector3 cam_pos = new();
}
