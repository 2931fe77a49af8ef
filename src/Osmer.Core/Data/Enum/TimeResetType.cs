namespace Osmer.Core.Data;

/// <summary>The hours at which a day begins anew.</summary>
public enum TimeResetType
{
    Zero = 0,
    Five = 5,
    NightNine = 21,
}
