using System.Numerics;

namespace Osmer.Viewer.Util;

public static partial class PublicTools
{
    public static Vector3 vector2Vecotor(vector3 v) => new(v.x, v.y, v.z);

    public static vector3 Vector2vecotor(Vector3 v) => new() { x = v.X, y = v.Y, z = v.Z };
}
