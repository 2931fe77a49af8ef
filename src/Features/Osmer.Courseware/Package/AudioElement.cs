namespace Osmer.Courseware;

/// <summary>A sound of a page.</summary>
public sealed class AudioElement : ElementBaseClass;
