using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Search;

/// <summary>The scene of the search page.</summary>
public sealed class SearchScene : ViewScene
{
    internal SearchScene(SceneRecipe recipe, SearchRequest request) : base(recipe, nameof(SearchScene), request.SceneType) => VevaNoun = request.View;

    /// <summary>The view from which the search was opened, if any.</summary>
    public veva_noun? VevaNoun { get; }

    /// <summary>The kind that the scene type names; any other text searches all.</summary>
    public SearchType Kind => Enum.GetValues<SearchType>().FirstOrDefault(kind => kind.ToString() == SceneType);

    internal static void AddTo(SceneFeatures scenes)
    {
        var page = OnScene("SearchSceneFunction", FunctionID.SearchPage) with { IsEssential = true };
        scenes.AddRecipe(Page(nameof(SearchScene), page, CommonLines.ExitScene(ExitMode.removeToModelLib)));
        scenes.AddScene<SearchRequest>(nameof(SearchScene), (recipe, request) => new SearchScene(recipe, request));
    }
}
