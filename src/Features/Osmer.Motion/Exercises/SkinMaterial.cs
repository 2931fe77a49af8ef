namespace Osmer.Motion;

/// <summary>What lets muscles shine through one part of a figure: up to ten masks, which are films on its surface, and how much of them is seen.</summary>
public sealed class SkinMaterial(Entity part)
{
    public const int MostMasks = 10;

    /// <summary>Some of the skin or cloth stays to be seen through a mask.</summary>
    private const float Densest = 0.92f;

    private Model[] masks = [];

    /// <summary>They lie beside the part in its set.</summary>
    public void SetMasks(IEnumerable<string> names)
    {
        SetBlendAmount(0);
        masks = [.. names.Take(MostMasks).Select(name => part.Parent?.FindDeep(name)?.Get<Model>()).OfType<Model>()];
    }

    public void SetBlendAmount(float blend)
    {
        var isSeen = blend > 0 && part.Get<Model>() is { isActive: true };
        foreach (var mask in masks.Where(mask => !mask.IsGone()))
        {
            if (mask.isActive != isSeen) mask.ApplyModel(isSeen ? ModelOperaType.Display : ModelOperaType.Hide);
            if (isSeen) mask.ChangeMaterial(PartLook.Own.Faded(blend * Densest));
        }
    }
}
