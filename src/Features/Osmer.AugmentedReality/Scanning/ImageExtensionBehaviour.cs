namespace Osmer.AugmentedReality;

/// <summary>A target that does nothing when it is found.</summary>
public sealed class ImageExtensionBehaviour : ImageTarget;
