namespace Osmer.Special;

/// <summary>Lets an object carry the origin and insertion of one muscle. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class StartStopElement : Component
{
    public BoneMarkPoint point { get; set; } = new();
    public string modName { get; set; } = "";
    public string chName { get; set; } = "";
    public string enName { get; set; } = "";
    public string startDes { get; set; } = "";
    public string stopDes { get; set; } = "";
    public veva_rgb? sspinfo { get; set; }
    public camera_params? m_params { get; set; }
}
