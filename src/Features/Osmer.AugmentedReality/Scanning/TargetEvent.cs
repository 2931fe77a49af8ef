namespace Osmer.AugmentedReality;

/// <summary>The camera has found or lost a printed picture.</summary>
public sealed record TargetEvent(string Name, ImageTarget Target)
{
    public const string Found = "findEvent";
}
