namespace Osmer.Viewer.Scene;

/// <summary>A function of a scene that lays something over the body which belongs into pictures of it, as labels do.</summary>
public interface IDrawnOnBody
{
    /// <param name="picture">Of the whole screen, without its panels.</param>
    void DrawOn(Picture picture);
}
