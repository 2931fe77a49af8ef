namespace Osmer.Core.Data;

/// <summary>How a panel lays out its children.</summary>
public enum LayoutGroupType
{
    None = 0,
    GridLayoutGroup = 1,
    HorizontalLayoutGroup = 2,
    VerticalLayoutGroup = 3,
}
