namespace Osmer.Teaching;

/// <summary>The progress of a recording in a view without a scene.</summary>
public sealed class CanvasGIFProcessEnitity : CanvasHolder
{
    public required RampControlUI Progress { get; init; }

    public static CanvasGIFProcessEnitity Create()
    {
        var panel = UIManager.Ui.Panels.Create(UIManager.IsHorizontal ? UIModuleName.GIFSharePanelH : UIModuleName.GIFSharePanelV);
        var canvas = panel.AddComponent(new CanvasGIFProcessEnitity { Progress = panel.AddComponent(new RampControlUI(panel)) });
        canvas.Hide();
        return canvas;
    }
}
