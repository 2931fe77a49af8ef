namespace Osmer.Marks.Convert3DMark;

/// <summary>Where the earlier product's camera and the axis that carried it stood in the world.</summary>
public sealed class camera_params
{
    public vector3 camera_pos = new();
    public vector3 camera_parent_rot = new();
    public vector3 camera_parent_pos = new();
}
