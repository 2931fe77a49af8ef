namespace Osmer.Marks.Convert3DMark;

/// <summary>A snapshot of the earlier product.</summary>
public sealed class Mark3D
{
    public camera_params? camera_Params;
    public mm?[]? mms;
    public bool is_multi_Mode;
    public bool isSpliteMode;
}
