namespace Osmer.Viewer.Scene;

/// <summary>A scene for a view row, a mark or a request, that consists of what its recipe says.</summary>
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

    /// <summary>A scene without a view row.</summary>
    public ViewScene(SceneRecipe recipe, string noun, string sceneType) : base(noun, sceneType) => this.recipe = recipe;

    public PPTRkeyMode PptRkeyMode { get; init; } = PPTRkeyMode.CopyPTT;

    public MarkerEntity? Bookmark { get; }

    /// <summary>It takes the place of a scene that the user has reset.</summary>
    public bool IsAfterReset { get; init; }

    /// <summary>What its opener handed over for its views and functions.</summary>
    public object? Request { get; init; }

    public override bool HoldsWork => recipe.HoldsWork;

    protected override bool KeepsScenesBelow => recipe.KeepsScenesBelow;

    public override void SceneBuild()
    {
        base.SceneBuild();
        if (!recipe.Accepts(SceneType)) osmer_log.osmer_write_log(recipe.WrongTypeLog);
        SceneFeatures.Current.Build(this, recipe);
    }

    public override void Init()
    {
        base.Init();
        EngineLog.Write(recipe.Views.Count > 0 ? "models scene  init." : "Search scene  init.");
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        if (!recipe.HidesCoverAfterLoad) return;
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }
}
