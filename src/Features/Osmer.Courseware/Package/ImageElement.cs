namespace Osmer.Courseware;

/// <summary>A picture on a page.</summary>
public sealed class ImageElement : ElementBaseClass;
