namespace Osmer.Core.Data;

/// <summary>A snapshot in the full form, as older bookmarks hold it; it is only read.</summary>
public sealed class allMark
{
    public touch_params? touch_Params;
    public List<modelData?>? mdatas;
    public bool is_multi_Mode;
    public bool isSpliteMode;
    public string? right_layer;
    public string? noneName;
    public List<string>? selection;
    public List<string>? littleModels;

    /// <summary>The same in the compact form; parts without a name are left out.</summary>
    public allMarkCompress ToCompact() => new()
    {
        touch_Params = touch_Params,
        mdatas = mdatas?.Where(part => part?.name is not null)
            .Select(part => new modelState { N = part!.name!, T = modelState.Flags(part.isActive, part.isselect, false, part.isTrans) }).ToList(),
        is_multi_Mode = is_multi_Mode,
        right_layer = right_layer,
        noneName = noneName,
        selection = selection,
        littleModels = littleModels,
    };
}
