namespace Osmer.Search;

/// <summary>While parts of a view without a scene stand alone, its main toolbar gives way to the small one that leads back.</summary>
internal sealed class WayOut
{
    private bool isOpen, hadMainCanvas;

    public void Open()
    {
        if (isOpen || UIFunction.instance is not { } toolbar) return;
        (isOpen, hadMainCanvas) = (true, toolbar.canvas_main.ActiveSelf);
        Show(toolbar);
    }

    public void Close()
    {
        if (!isOpen || UIFunction.instance is not { } toolbar) return;
        isOpen = false;
        Show(toolbar);
    }

    private void Show(UIFunction toolbar)
    {
        toolbar.SetMainCanvasActive(!isOpen && hadMainCanvas);
        toolbar.Canvas.Canvas_publicTools.SetActive(isOpen);
    }
}
