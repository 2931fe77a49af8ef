namespace Osmer.Viewer.Requests;

/// <summary>Origin (q) and insertion (z) of a muscle with the colours that mark them on the bones.</summary>
public sealed class SSPContent : Content
{
    public string? mod_name;
    public string? ch_name;
    public string? en_name;
    public string? load_model_list;
    public string? start_model;
    public string? qr;
    public string? qg;
    public string? qb;
    public string? stop_model;
    public string? zr;
    public string? zg;
    public string? zb;
    public string? start_desc;
    public string? stop_desc;
    public string? camera_params;
}
