namespace Osmer.Acupuncture;

/// <summary>Whether the spheres of an acupoint have a yellow outline.</summary>
public enum AcuLineOutlineState
{
    OutLine,
    None,
}
