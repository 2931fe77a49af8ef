namespace Osmer.Information;

/// <summary>A section of the mouth.</summary>
public sealed class Oral
{
    public string? id;
    public string? sm_name;
    public string? model_name;
    public string? model_type;
    public string? camera_params;
}
