using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>A request that waits until the loader has time for it.</summary>
/// <param name="Scene">The scene that asked; the request ends with it.</param>
/// <param name="Run">Makes the request again, this time for good.</param>
internal sealed record LoadInterfaceItem(BaseOsmerScene? Scene, Action Run);
