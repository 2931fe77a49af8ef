namespace Osmer.Viewer.Models;

/// <summary>Draws a constant line around an object.</summary>
public interface IOutline
{
    void On(Colour colour);

    void Off();
}
