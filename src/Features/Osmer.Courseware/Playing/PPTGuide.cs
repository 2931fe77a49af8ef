namespace Osmer.Courseware;

/// <summary>What lies over the first page of a guide: the hint, and the button that skips it all.</summary>
public sealed class PPTGuide(PPTAnimationPlayer animationPlayer, Entity SkipGuideBtn)
{
    public bool IsShown => animationPlayer.IsPlaying;

    public void Begin()
    {
        animationPlayer.Play();
        SkipGuideBtn.SetActive(true);
    }

    /// <summary>Takes both away; true when they were there.</summary>
    public bool Interrupt()
    {
        var wasShown = IsShown;
        animationPlayer.End();
        SkipGuideBtn.SetActive(false);
        return wasShown;
    }
}
