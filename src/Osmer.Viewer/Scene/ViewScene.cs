
namespace Osmer.Viewer.Scene;

/// <summary>A scene for a view row, or for a mark, that consists of what the scene table says.</summary>
public class ViewScene : BaseOsmerScene
{
    private readonly SceneRecipe recipe;

    public ViewScene(SceneRecipe recipe, string noun, PPTRkeyMode pptRkeyMode) : base(noun)
    {
        this.recipe = recipe;
        PptRkeyMode = pptRkeyMode;
    }

    public ViewScene(SceneRecipe recipe, MarkerEntity bookmark, PPTRkeyMode pptRkeyMode) : this(recipe, bookmark.nounNo ?? "", pptRkeyMode) =>
        Bookmark = bookmark;

    public PPTRkeyMode PptRkeyMode { get; }

    public MarkerEntity? Bookmark { get; }

    public override void SceneBuild()
    {
        base.SceneBuild();
        if (recipe.ExpectedType != SceneType) osmer_log.osmer_write_log(recipe.WrongTypeLog);
        SceneFeatures.Current.Build(this, recipe);
    }

    public override void Init()
    {
        base.Init();
        EngineLog.Write("models scene  init.");
    }
}
