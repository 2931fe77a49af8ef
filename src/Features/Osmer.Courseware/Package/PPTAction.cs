namespace Osmer.Courseware;

/// <summary>What a step does to its shape.</summary>
public enum PPTAction
{
    changeSlide,
    entr,
    exit,
    emph,
    mediacall,
}
