using System.Globalization;
using System.Net.NetworkInformation;
using System.Text.RegularExpressions;

namespace Osmer.Authoring;

/// <summary>Writes what was changed, when and on which machine into the table update_data_logcat.</summary>
internal static partial class ChangeLog
{
    private static readonly Lazy<string> Address = new(FindAddress);

    public static string MacAddress => Address.Value;

    public static void Write(SqlStatement change, (string Column, string Value)[] details)
    {
        var text = Readable(change);
        (string Column, string Value)[] row = [("execute_sql", text), ("mac_address", MacAddress), ("update_time", PublicTools.GetUpdateTime()), .. details];
        TwinDatabases.Current.Run($"insert into update_data_logcat ({Sql.Names(row.Select(cell => cell.Column))}) values {row.Select(cell => cell.Value)}");
        if (details.Length > 0) EngineLog.Write("----日志更新---" + string.Join(", ", details));
        EngineLog.Write("----更新---" + text);
    }

    /// <summary>With its values whole, so that a list of parts can be restored from it.</summary>
    private static string Readable(SqlStatement statement) => Placeholder().Replace(
        statement.Text, found => $"'{statement.Values[int.Parse(found.ValueSpan[1..], CultureInfo.InvariantCulture) - 1].Replace("'", "''")}'");

    /// <summary>The loopback comes first on some systems, with the same zeros on every machine.</summary>
    private static string FindAddress()
    {
        foreach (var adapter in NetworkInterface.GetAllNetworkInterfaces().Where(adapter => adapter.NetworkInterfaceType != NetworkInterfaceType.Loopback))
        {
            EngineLog.Write(adapter.Description);
            var address = adapter.GetPhysicalAddress().ToString();
            if (adapter.Description == "en0" || address.Trim('0').Length > 0) return address;
        }

        return "";
    }

    [GeneratedRegex(@"\$\d+")]
    private static partial Regex Placeholder();
}
