namespace Osmer.Information;

/// <summary>A titled list of structures: their model names and, in the same order, the names to show.</summary>
public sealed class LabelListContent : Content
{
    public string LabelTitle = "";
    public List<string>? LabelList;
    public List<string>? LabelChList;
}
