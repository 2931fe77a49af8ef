namespace Osmer.Core.Data;

/// <summary>How a panel lays out its children. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum LayoutGroupType
{
    None = 0,
    GridLayoutGroup = 1,
    HorizontalLayoutGroup = 2,
    VerticalLayoutGroup = 3,
}
