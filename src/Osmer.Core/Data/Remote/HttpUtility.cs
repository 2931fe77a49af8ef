using System.Globalization;
using System.Text;

namespace Osmer.Core.Data.Remote;

/// <summary>Writes records as the parameters of a request.</summary>
public static class HttpUtility
{
    /// <summary>Every public property as "name=value", behind the text that the builder begins with.</summary>
    public static string BuildParameters<T>(T instance, StringBuilder sb)
    {
        foreach (var property in typeof(T).GetProperties())
        {
            var value = Convert.ToString(property.GetValue(instance), CultureInfo.InvariantCulture) ?? "";
            sb.Append(property.Name).Append('=').Append(NetInterface.Escape(value)).Append('&');
        }
        return sb.ToString().TrimEnd('&');
    }
}
