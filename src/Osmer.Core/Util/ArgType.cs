namespace Osmer.Core.Util;

/// <summary>What an <see cref="SpObject"/> holds. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum ArgType
{
    Array,
    Table,
    Boolean,
    String,
    Int,
    Long,
    Null,
}
