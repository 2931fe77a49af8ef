/*
 * Checks how scenes are put together from recipes, which list views and the functions that belong
 * to them. Functions are registered with SceneFeatures, which then tells whether a recipe can be
 * built and opens the scene. The tests look at which functions the opened scene or view ends up
 * with, and at which exit an animation gets.
 */
using Osmer.Search;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Scene;

public sealed class RecipeTests : IDisposable
{
    private readonly PartsFixture body = new();

    private static SceneFeatures Features => SceneFeatures.Current;

    public void Dispose() => body.Dispose();

    /// <summary>
    /// The type must match a search type's name exactly, capitals included. Both acu and the number
    /// 1 fall back to All.
    /// </summary>
    [Theory]
    [InlineData("Acu", SearchType.Acu)]
    [InlineData("acu", SearchType.All)]
    [InlineData("1", SearchType.All)]
    public void A_page_of_scene_functions_opens_and_has_no_view_in_front(string type, SearchType kind)
    {
        Features.AddSceneFunction((scene, line) => new SearchSceneFunction(scene, line.Id));
        Features.Open(new SearchRequest(type, null));
        body.Scenes.Settle();

        var page = Assert.IsType<SearchScene>(FrontView.OwnScene);
        Assert.Equal(kind, page.Kind);
        Assert.Equal([FunctionID.SearchPage, FunctionID.ExitSceneFunction], page.Functions.Select(function => function.Id));
        Assert.Null(FrontView.Current);
    }

    [Fact]
    public void A_scene_opens_only_with_what_is_essential_and_may_have_scene_functions_among_those_of_its_view()
    {
        // As the line is essential, the recipe cannot be built until a function for LatePage is
        // registered.
        var page = SceneTable.OnScene(nameof(LatePage), FunctionID.Exam) with { IsEssential = true };
        var recipe = new SceneRecipe("Trial", [new(SceneTable.BodyView, FunctionID.ModelView_Anatomy, [CommonLines.Click, page, CommonLines.Select])]);
        Assert.False(Features.CanBuild(recipe));
        Features.AddSceneFunction((scene, line) => new LatePage(scene, line.Id));
        Assert.True(Features.CanBuild(recipe));

        var view = body.Open(new ViewScene(recipe, "BODY", PPTRkeyMode.CopyPTT));
        // LatePage is listed between click and select but belongs to the scene, so it is absent
        // from the view's functions and the other two keep their order.
        Assert.Equal([FunctionID.ModelClick, FunctionID.ModelSelect], view.Functions.Select(function => function.Id));
        Assert.IsType<LatePage>(Assert.Single(view.Scene.Functions));
        Assert.Same(view, FrontView.Current!.Anatomy);
    }

    /// <summary>
    /// Without a request, the muscle animation exits by showTip in CopyPTT mode and by
    /// removeToPPTPlay in None. A request turns the latter into remove, and the joint type has
    /// remove even in CopyPTT.
    /// </summary>
    [Theory]
    [InlineData("MUSCLE_ANIMATION", PPTRkeyMode.CopyPTT, false, "showTip")]
    [InlineData("GUANJIE_ANIMATION", PPTRkeyMode.CopyPTT, false, "remove")]
    [InlineData("MUSCLE_ANIMATION", PPTRkeyMode.None, false, "removeToPPTPlay")]
    [InlineData("MUSCLE_ANIMATION", PPTRkeyMode.None, true, "remove")]
    public void An_animation_is_left_as_it_was_opened(string type, PPTRkeyMode mode, bool isRequested, string exit)
    {
        var recipe = SceneTable.Find(type)!;
        var scene = new ViewScene(recipe, "MOVE", type) { PptRkeyMode = mode, Request = isRequested ? new MotionRequest("MOVE", "", mode) : null };
        // The scene is never opened; it only serves the conditions of the exit lines, of which
        // exactly one must hold.
        Assert.Equal(exit, Assert.Single(recipe.AllFunctions, line => line.Id == FunctionID.ExitFunction && line.When!(scene)).Setting);
    }

    private sealed class SearchSceneFunction(BaseOsmerScene scene, FunctionID id) : BaseNoUISceneFunction(scene, id, true);

    private sealed class LatePage(BaseOsmerScene scene, FunctionID id) : BaseNoUISceneFunction(scene, id, true);
}
