namespace Osmer.AugmentedReality;

/// <summary>A target that does nothing when it is found. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class ImageExtensionBehaviour : ImageTarget;
