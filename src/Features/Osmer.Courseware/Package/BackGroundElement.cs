namespace Osmer.Courseware;

/// <summary>A picture that fills its page.</summary>
public sealed class BackGroundElement : ElementBaseClass;
