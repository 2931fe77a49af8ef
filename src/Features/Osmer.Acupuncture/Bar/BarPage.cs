namespace Osmer.Acupuncture;

/// <summary>The pages that the bar can be on.</summary>
public static class BarPage
{
    public const string Home = "firstPage", Point = "acu", Line = "selectLineName", Section = "PouMian";
    public const string Nerve = "nerve", Entrapment = "kayadian", Regions = "yinxiangbuwei", Structure = "model";
}
