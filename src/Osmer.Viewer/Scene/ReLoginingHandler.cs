namespace Osmer.Viewer.Scene;

/// <summary>The start-up step in which a product with its own accounts would sign the user in again. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed class ReLoginingHandler
{
    public void Invoke()
    {
    }
}
