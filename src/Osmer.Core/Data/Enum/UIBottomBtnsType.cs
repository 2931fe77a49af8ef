namespace Osmer.Core.Data;

/// <summary>The buttons at the bottom of a panel, to be combined. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class UIBottomBtnsType
{
    public const int BriefIntroduction = 1;
    public const int AnatomicStructure = 2;
    public const int SpeciesDistributions = 4;
    public const int BonyLandmarks = 8;
    public const int Video = 16;
}
