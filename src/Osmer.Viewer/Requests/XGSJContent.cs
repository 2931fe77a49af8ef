namespace Osmer.Viewer.Requests;

/// <summary>Structures that share a vessel or nerve, and the one among them to highlight.</summary>
public sealed class XGSJContent : Content
{
    public string title = "";
    public string highModelName = "";
    public string moedl_list = "";
    public string camera_params = "";
}
