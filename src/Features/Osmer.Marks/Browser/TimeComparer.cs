namespace Osmer.Marks;

/// <summary>Puts older marks first; their times are written so that the texts sort.</summary>
public sealed class TimeComparer : IComparer<MarkerData>
{
    public int Compare(MarkerData? x, MarkerData? y) => string.CompareOrdinal(x?.createTime, y?.createTime);
}
