using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>The settings that stand in a file of their own, "Setting.json", where people can change them.</summary>
public static class ComponentConfig
{
    /// <summary>The build configuration, which never changes; a file that names another one is thrown away.</summary>
    private const string Version = "Null";

    /// <summary>Pinch zoom for each pixel by which the distance of the fingers changes.</summary>
    public static float TouchZoomSpeed { get => Now.TouchZoomSpeed; set => Now.TouchZoomSpeed = value; }

    public static float MouseZoomSpeed { get => Now.MouseZoomSpeed; set => Now.MouseZoomSpeed = value; }

    public static bool FullScreen
    {
        get => Now.FullScreen;
        set
        {
            Now.FullScreen = value;
            EngineLog.Write($"set fullScreen value :{value}");
        }
    }

    public static bool CheckResChange { get => Now.CheckResChange; set => Now.CheckResChange = value; }

    public static QualityLevel qualityLevel => Now.qualityLevel;

    public static string filePath => ViewerContext.Current.Files.Data + "/Setting.json";

    private static State Now => ViewerContext.Current.Shared<State>();

    private static ITouchSpeeds Speeds => ViewerContext.Current.Neighbours.TouchSpeeds;

    /// <summary>Reads the file, or writes it when there is none. What is missing or broken in it keeps its value.</summary>
    public static void GetConfig()
    {
        if (!File.Exists(filePath)) SetFyDataJson(filePath, Write());
        if (Load() is not { } file) return;
        osmer_log.osmer_write_log($"ComponentConfig res:{file}");
        var version = (string?)(file["Version"] as JValue) ?? "";
        if (version == Version)
        {
            Read(file);
            return;
        }
        osmer_log.error_log($"Loacl MainConfig : {Version} not match setting config: {version} ");
        File.Delete(filePath);
    }

    /// <summary>Writes the file anew from the current values.</summary>
    [Offered]
    public static void UpdateConfig()
    {
        File.Delete(filePath);
        GetConfig();
    }

    /// <summary>Reads the screen mode alone: the file's speeds would change how the body follows the hand.</summary>
    public static void ReadScreenMode()
    {
        if (Load() is { } file) FullScreen = Value(file, "FullScreen", FullScreen);
    }

    /// <summary>Leaves the rest of the file as it is.</summary>
    public static void WriteScreenMode()
    {
        var file = Load() ?? Write();
        file["FullScreen"] = FullScreen;
        SetFyDataJson(filePath, file);
    }

    /// <summary>The JSON object in a file; nothing when there is no file.</summary>
    public static JObject? GetFyData(string path) => File.Exists(path) ? JObject.Parse(OrdinaryFile.ReadAllText(path)) : null;

    [Offered]
    public static KeyValuePair<string, JToken?> GetFyData(string path, string rootNode) => new(rootNode, GetFyData(path));

    public static void SetFyDataJson(string path, JObject data) => SafeFile.Write(path, data.ToString(Formatting.None));

    /// <summary>The lines that are longer than one character; a missing file is made.</summary>
    [Offered]
    public static List<string> ReadTextLine(string path)
    {
        if (!File.Exists(path)) SafeFile.Write(path, "");
        return PublicTools.LoadFileText(path);
    }

    [Offered]
    public static void WriteTextLine(string line, string path) => WriteTextLine([line], path);

    [Offered]
    public static void WriteTextLine(IEnumerable<string> lines, string path) => File.AppendAllText(path, string.Concat(lines.Select(line => line + "\r\n")));

    private static JObject? Load()
    {
        try
        {
            return GetFyData(filePath);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"reading the settings file '{filePath}'");
            return null;
        }
    }

    private static JObject Write() => new()
    {
        ["Version"] = Version,
        ["SoftName"] = Now.SoftName,
        ["SwitchScreenReloadScene"] = Now.SwitchScreenReloadScene,
        ["OpenTouchControlPanel"] = Now.OpenTouchControlPanel,
        ["CheckResChange"] = Now.CheckResChange,
        ["FullScreen"] = Now.FullScreen,
        ["IsShowFps"] = false,
        ["LimitFrame"] = Now.LimitFrame,
        ["ChangeDevSize"] = Now.ChangeDevSize,
        ["TestScreenSize"] = Now.TestScreenSize,
        ["IsOpenFile"] = false,
        ["TouchZoomSpeed"] = Now.TouchZoomSpeed,
        ["MouseZoomSpeed"] = Now.MouseZoomSpeed,
        ["RotationSpeed"] = Speeds.RotationSpeed,
    };

    private static void Read(JObject file)
    {
        var now = Now;
        now.SoftName = Value(file, "SoftName", now.SoftName);
        now.SwitchScreenReloadScene = Value(file, "SwitchScreenReloadScene", now.SwitchScreenReloadScene);
        now.OpenTouchControlPanel = Value(file, "OpenTouchControlPanel", now.OpenTouchControlPanel);
        now.CheckResChange = Value(file, "CheckResChange", now.CheckResChange);
        FullScreen = Value(file, "FullScreen", now.FullScreen);
        now.qualityLevel = Value(file, "qualityLevel", now.qualityLevel);
        now.LimitFrame = Value(file, "LimitFrame", now.LimitFrame);
        now.ChangeDevSize = Value(file, "ChangeDevSize", now.ChangeDevSize);
        now.TestScreenSize = Value(file, "TestScreenSize", now.TestScreenSize);
        Speeds.ZoomSpeed = now.TouchZoomSpeed = Speed(file, "TouchZoomSpeed", now.TouchZoomSpeed);
        Speeds.MouseZoomSpeed = now.MouseZoomSpeed = Speed(file, "MouseZoomSpeed", now.MouseZoomSpeed);
        Speeds.RotationSpeed = Speed(file, "RotationSpeed", Speeds.RotationSpeed);
    }

    /// <summary>A speed that is no number would lose the body at the first touch.</summary>
    private static float Speed(JObject file, string key, float current) =>
        Value(file, key, current) is var speed && float.IsFinite(speed) ? speed : current;

    private static T Value<T>(JObject file, string key, T current)
    {
        if (file[key] is not { Type: not JTokenType.Null } value) return current;
        try
        {
            return value.ToObject<T>() ?? current;
        }
        catch (Exception error) when (error is JsonException or FormatException or ArgumentException or OverflowException or InvalidCastException)
        {
            EngineLog.Error(error, $"reading '{key}' in '{filePath}'");
            return current;
        }
    }

    private sealed class State
    {
        public string? SoftName;
        public bool SwitchScreenReloadScene = true;
        public bool OpenTouchControlPanel;
        public bool CheckResChange;
        public bool FullScreen;
        public QualityLevel qualityLevel = QualityLevel.Perfect;
        public int LimitFrame = 30;
        public bool ChangeDevSize;
        public int TestScreenSize = 30;
        public float TouchZoomSpeed = 0.008f;
        public float MouseZoomSpeed = 5f;
    }
}
