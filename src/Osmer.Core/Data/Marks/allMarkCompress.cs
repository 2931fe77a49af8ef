namespace Osmer.Core.Data;

/// <summary>A compact snapshot of a view: how its body stands and what each part is like.</summary>
public sealed class allMarkCompress
{
    public touch_params? touch_Params;
    public List<modelState>? mdatas;
    public bool is_multi_Mode;

    /// <summary>The parts had been moved apart.</summary>
    public bool isSpliteMode;

    /// <summary>The state of the menu of parts.</summary>
    public string? right_layer;

    /// <summary>The number of the view.</summary>
    public string? noneName;

    public List<string>? selection;

    /// <summary>The regions that are lit on the little map.</summary>
    public List<string>? littleModels;

    /// <summary>Reads the data of a mark, in which backslashes stand for quotes; nothing when it is no snapshot.</summary>
    public static allMarkCompress? Parse(string? markData)
    {
        if (string.IsNullOrWhiteSpace(markData)) return null;
        try
        {
            var mark = Json.Read<allMarkCompress>(markData.Replace('\\', '"'));
            mark?.mdatas?.RemoveAll(part => part is null);
            return mark;
        }
        catch (Newtonsoft.Json.JsonException error)
        {
            EngineLog.Error($"The data of a mark is no snapshot: {error.Message}");
            return null;
        }
    }
}
