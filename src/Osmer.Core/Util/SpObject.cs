using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>One value of a message between server and program; a table holds further ones by name.</summary>
public sealed class SpObject(ArgType type, object? value)
{
    public ArgType mType { get; } = type;

    public object? mValue { get; } = value;

    public bool IsLong => mType == ArgType.Long;

    public bool IsTable => mType == ArgType.Table;

    public int AsInt => Convert.ToInt32(mValue, CultureInfo.InvariantCulture);

    public long AsLong => Convert.ToInt64(mValue, CultureInfo.InvariantCulture);

    public IReadOnlyDictionary<string, SpObject>? AsTable => mValue as IReadOnlyDictionary<string, SpObject>;

    /// <summary>A member of a table; nothing when there is none.</summary>
    public SpObject? this[string key] => IsTable ? AsTable?.GetValueOrDefault(key) : null;
}
