namespace Osmer.Core.Data;

/// <summary>The levels of picture quality. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class QualityType
{
    public const int Old = 0;
    public const int Low = 1;
    public const int Medium = 2;
    public const int High = 3;
    public const int Super = 4;
}
