using System.Reflection;

namespace Osmer.Viewer.Scene;

/// <summary>Logs a command whose data isn't what it should carry, once each: its receivers pass over such data without a word.</summary>
internal sealed class CommandData
{
    private static readonly Dictionary<SceneMessageCMD, CarriesAttribute> Expected = Enum.GetValues<SceneMessageCMD>()
        .Select(command => (command, typeof(SceneMessageCMD).GetField($"{command}")!.GetCustomAttribute<CarriesAttribute>()))
        .Where(pair => pair.Item2 is not null)
        .ToDictionary(pair => pair.command, pair => pair.Item2!);

    private readonly HashSet<SceneMessageCMD> told = [];

    public static void Check(FunctionID source, SceneMessageCMD command, object? data)
    {
        if (!Expected.TryGetValue(command, out var expected) || expected.Fits(data)) return;
        if (ViewerContext.Current.Shared<CommandData>().told.Add(command))
            EngineLog.Error($"{command} carries {string.Join(" or ", expected.Types.Select(type => type.Name))}; from {source} it came with {data?.GetType().Name ?? "nothing"}.");
    }
}
