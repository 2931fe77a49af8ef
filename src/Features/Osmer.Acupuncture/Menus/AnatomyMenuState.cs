using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Writes and reads what the command to switch between skin and anatomy carries.</summary>
internal static class AnatomyMenuState
{
    private const int MenuHeight = 72;

    public static string Write(bool isAnatomy) => new JObject { ["heightVale"] = MenuHeight, ["state"] = isAnatomy, ["initShow"] = false }.ToString();

    public static bool? Read(object? para) => Json.ParseObject(para as string)?.GetValue("state")?.ToString().Equals("true", StringComparison.OrdinalIgnoreCase);
}
