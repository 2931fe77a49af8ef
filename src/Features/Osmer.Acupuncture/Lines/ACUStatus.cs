namespace Osmer.Acupuncture;

/// <summary>How a line or an acupoint is shown.</summary>
public enum ACUStatus
{
    None,
    Hide,
    Show,
    Selelct,
}
