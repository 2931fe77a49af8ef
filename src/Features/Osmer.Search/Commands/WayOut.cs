namespace Osmer.Search;

/// <summary>While parts of a view without a scene stand alone, its own tools give way to the small toolbar that leads back.</summary>
internal sealed class WayOut
{
    private OsmerScene? sub;
    private bool hadMainCanvas, hadPublicTools;

    /// <param name="below">The sub view in which the parts stood, if any.</param>
    public void Open(OsmerScene? below)
    {
        sub = below;
        if (UIFunction.instance is not { } toolbar) return;
        (hadMainCanvas, hadPublicTools) = (toolbar.canvas_main.ActiveSelf, toolbar.Canvas.Canvas_publicTools.ActiveSelf);
        Show(toolbar, false, true);
    }

    public void Close()
    {
        if (sub is null) SceneManagement.instance.ClearCurrentSubScene();
        else SceneManagement.instance.SetCurrentSubScene(sub.Secen_Noun, sub.SceneType);
        if (UIFunction.instance is { } toolbar) Show(toolbar, hadMainCanvas, hadPublicTools);
    }

    private static void Show(UIFunction toolbar, bool hasMainCanvas, bool hasPublicTools)
    {
        toolbar.SetMainCanvasActive(hasMainCanvas);
        toolbar.Canvas.Canvas_publicTools.SetActive(hasPublicTools);
    }
}
