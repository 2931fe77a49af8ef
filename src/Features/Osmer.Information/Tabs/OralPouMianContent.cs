namespace Osmer.Information;

/// <summary>The sections of the mouth that a structure offers.</summary>
public sealed class OralPouMianContent : Content
{
    public List<Oral>? oralList;
}
