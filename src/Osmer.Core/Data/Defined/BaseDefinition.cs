using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>Base of row records that convert what the database holds into the types of their members.</summary>
public abstract class BaseDefinition
{
    /// <summary>The value as a flag, a whole number or a text; empty for any other type.</summary>
    [Offered]
    public static object GetTypeValue(Type type, object input)
    {
        if (type == typeof(bool) || type == typeof(long) || type == typeof(int) || type == typeof(string))
            return Convert.ChangeType(input, type, CultureInfo.InvariantCulture);
        EngineLog.Error($"convert type {input.GetType().Name} value faild");
        return "";
    }

    [Offered]
    public static object GetTypeDefaultValue(Type type) => type == typeof(bool) ? false : type == typeof(string) ? "" : 0;
}
