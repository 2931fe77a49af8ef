using Osmer.Information;

namespace Osmer.Motion;

/// <summary>The scene of one joint, over the overview; its panel begins with the tabs of its own view.</summary>
public sealed class GJYDSecondScene(SceneRecipe recipe, string noun) : ViewScene(recipe, noun, PPTRkeyMode.CopyPTT)
{
    public override void SceneBuild()
    {
        base.SceneBuild();
        foreach (var panel in modelViewList.SelectMany(view => view.Functions).OfType<ModelMessageFunction>())
            panel.PreSetSceneMenu(SceneNoun, panel.ModelView.GetNounName(), ModeChooseType.SimpleAllMenu);
    }
}
