namespace Osmer.Acupuncture;

/// <summary>What the menu of an acupuncture view lists.</summary>
public enum ACUMenuType
{
    System,
    Multiple,
    AnatomyTrain,
    JL,
    Point,
    None,
}
