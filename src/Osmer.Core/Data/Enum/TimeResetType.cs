namespace Osmer.Core.Data;

/// <summary>The hours at which a day begins anew. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum TimeResetType
{
    Zero = 0,
    Five = 5,
    NightNine = 21,
}
