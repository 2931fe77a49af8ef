using System.Numerics;

namespace Osmer.Viewer.Models;

public sealed partial class TouchController
{
    /// <summary>Whether a given object is the centre.</summary>
    [Offered]
    public bool GetIsSetChangeRotateCenter() => centre.IsObject;

    /// <summary>The touched point of the body becomes the centre, or none when the body was missed.</summary>
    public void SelectRotationCenter(Vector3 position)
    {
        if (Models is { } models) centre.SetTouched(BodyHits.Find(position), models);
    }

    /// <summary>Makes a part the centre; without one the chosen part no longer is.</summary>
    public void SetChangeRotateCenter(Model? part)
    {
        if (part is null)
        {
            centre.ClearPart();
            osmer_log.osmer_write_log("取消模型选中，旋转中心");
            return;
        }
        var stored = StoredCentre(part.Entity.Name);
        centre.SetPart(part.Entity, stored);
        if (stored is { } point) osmer_log.osmer_write_log($"肌肉骨骼时，旋转中心的坐标{point}");
        else osmer_log.osmer_write_log($"不是肌肉骨骼时，旋转中心的坐标{part.Transform.Position}");
    }

    /// <summary>Makes an object the centre, such as a marker; off, neither it nor a part is any longer.</summary>
    public void SetChangeRotateCenter(bool isSet, Entity? target)
    {
        if (!isSet)
        {
            centre.ClearObject();
            SetChangeRotateCenter(null);
            return;
        }
        centre.SetObject(target);
        osmer_log.osmer_write_log($"不是肌肉骨骼时，使用单独设置旋转中心方法时，旋转中心的坐标{target?.Transform.Position}");
    }

    /// <summary>The part's centre in the content, in the coordinates of the models; none when it has none.</summary>
    private static Vector3? StoredCentre(string name)
    {
        try
        {
            return PartPositions.Find(name);
        }
        catch (Exception error)
        {
            osmer_log.osmer_write_log($"{name} --model postion data access error.{error.Message}");
            return null;
        }
    }
}
