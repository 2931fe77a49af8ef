namespace Osmer.Acupuncture;

/// <summary>The kinds of lines: meridian, collateral, divergent meridian, skin region, sinew meridian and anatomy train.</summary>
public enum SystemLineType
{
    JingMai,
    LuoMai,
    JingBie,
    PiBu,
    JingJin,
    AnatomyTrain,
}
