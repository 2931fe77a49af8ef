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

    /// <summary>The same labels for another mark: a server numbers them anew, and those of this mark stay its own.</summary>
    public MarkerViewEntity WithoutNumbers()
    {
        var copy = (MarkerViewEntity)MemberwiseClone();
        (copy.mvNo, copy.mkNo, copy.markerViewLabelList) = ("", "", markerViewLabelList.ConvertAll(label => label.WithoutNumbers()));
        return copy;
    }
}
