using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>A muscle's animations are its own and those of its twin on the other side of the body.</summary>
public static class MuscleAnimations
{
    /// <summary>Adds the twin's animations to the muscle's tabs.</summary>
    public static void HandleAnimationContent(string muscleName, List<ModelMenu> modelMenus)
    {
        var mirrorName = muscleName.Contains("_R") ? muscleName.Replace("_R", "_L") : muscleName.Contains("_L") ? muscleName.Replace("_L", "_R") : "";
        if (ModelMessageDefined.GetInstance().getMenuWithType(mirrorName, MenuType.animation) is not { } mirror) return;
        if (modelMenus.Find(menu => menu.type == MenuType.animation) is { content: AnimationContent own })
        {
            var others = (mirror.content as AnimationContent)?.animationList ?? [];
            own.animationList =
            [
                .. (own.animationList ?? []).Union(others, new AnimationListEquality()).OrderBy(animation => animation.am_no, StringComparer.Ordinal),
            ];
            return;
        }
        modelMenus.Insert(modelMenus is [_, { type: MenuType.GN }, _, ..] ? 2 : Math.Min(1, modelMenus.Count), mirror);
    }
}
