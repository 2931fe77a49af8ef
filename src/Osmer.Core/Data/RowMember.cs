using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>One member of a row record and thereby one column of its table.</summary>
internal sealed record RowMember(string Name, Type Type, bool IsKey, Func<object, object?> Get, Action<object, object?> Set)
{
    public string TextOf(object row) => Convert.ToString(Get(row), CultureInfo.InvariantCulture) ?? "";
}
