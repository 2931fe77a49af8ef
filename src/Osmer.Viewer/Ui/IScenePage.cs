namespace Osmer.Viewer.Ui;

/// <summary>The page that carries a scene's components; it slides when the scene is left.</summary>
public interface IScenePage
{
    /// <summary>How far the page is shifted to the right.</summary>
    float X { get; set; }

    float Width { get; }
}
