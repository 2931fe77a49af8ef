namespace Osmer.Core;

/// <summary>How much the picture may cost.</summary>
public enum QualityLevel
{
    Low = 0,
    Mid = 1,
    High = 2,
    Perfect = 3,
}
