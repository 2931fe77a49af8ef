using System.ComponentModel;
using System.Reflection;

namespace Osmer.Core.Util;

/// <summary>Names the members of enumerations for people.</summary>
[Offered]
public static class EnumExtend
{
    /// <summary>The description of a member, translated when a function is given; its name when it has none.</summary>
    public static string GetDescName(this Enum member, Func<string, string>? langFunc = null)
    {
        var name = member.ToString();
        var description = member.GetType().GetField(name)?.GetCustomAttribute<DescriptionAttribute>()?.Description;
        return description is null ? name : langFunc?.Invoke(description) ?? description;
    }
}
