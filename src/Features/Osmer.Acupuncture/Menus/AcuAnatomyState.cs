namespace Osmer.Acupuncture;

/// <summary>Whether a view offers the switch to the anatomy.</summary>
public enum AcuAnatomyState
{
    SHOW,
    HIDE,
}
