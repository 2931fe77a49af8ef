namespace Osmer.Viewer.Models;

/// <summary>The pieces of one part in the order in which they were cut; the last one is seen.</summary>
public sealed class CutModelInfo(string name)
{
    public string ModelName { get; } = name;

    public List<CutModel> CutModelList { get; } = [];

    [Offered]
    public CutModel? GetFirst() => CutModelList.FirstOrDefault();

    public CutModel? GetCurrent() => CutModelList.LastOrDefault();
}
