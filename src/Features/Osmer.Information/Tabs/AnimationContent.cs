namespace Osmer.Information;

/// <summary>The animations in which a structure moves.</summary>
public sealed class AnimationContent : Content
{
    public List<Animation>? animationList;
}
