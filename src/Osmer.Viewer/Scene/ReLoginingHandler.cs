namespace Osmer.Viewer.Scene;

/// <summary>The start-up step in which a product with its own accounts would sign the user in again.</summary>
[Offered]
public sealed class ReLoginingHandler
{
    public void Invoke()
    {
    }
}
