namespace Osmer.Core.Data;

/// <summary>The labels of a mark that were pinned from one side. Readers of its JSON expect every value twice.</summary>
public sealed class MarkerViewEntity
{
    public int mvSort;
    public string? mvCameraParams;

    /// <summary>Given by the server.</summary>
    public string? mvNo;
    public string? mkNo;
    public List<MarkerViewLabelEntity> markerViewLabelList = [];

    public int MvSort { get => mvSort; set => mvSort = value; }
    public string? MvCameraParams { get => mvCameraParams; set => mvCameraParams = value; }
    public string? MvNo { get => mvNo; set => mvNo = value; }
    public string? MkNo { get => mkNo; set => mkNo = value; }
    public List<MarkerViewLabelEntity> MarkerViewLabelList { get => markerViewLabelList; set => markerViewLabelList = value; }
}
