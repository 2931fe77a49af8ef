namespace Osmer.Core.Util;

/// <summary>What an <see cref="SpObject"/> holds.</summary>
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
