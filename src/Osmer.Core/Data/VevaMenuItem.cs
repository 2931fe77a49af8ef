namespace Osmer.Core.Data;

/// <summary>The videos of one structure.</summary>
public sealed class VevaMenuItem
{
    /// <summary>Video numbers, comma-separated.</summary>
    public string videos = "";

    public int id;
    public string sm_name = "";
    public string menus = "";
}
