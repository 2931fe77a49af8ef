namespace Osmer.Core.Data;

/// <summary>The names of the mixed assets. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class MixesAssetName
{
    public const string RedHalo = "RedHalo";
    public const string GreenHalo = "GreenHalo";
    public const string Shadow = "Shadow";
    public const string ColorMat = "ColorMat";
    public const string IceMat = "IceMat";
    public const string ColorPanel = "ColorPanel";
    public const string ClickEffect = "ClickEffect";
    public const string EmojiFight = "EmojiFight";
    public const string EmojiKill = "EmojiKill";
    public const string EmojiDeath = "EmojiDeath";
    public const string BossHalo = "BossHalo";
    public const string WaveArrow = "WaveArrow";
    public const string HeroAwaken = "HeroAwaken";
    public const string BossEffect = "BossEffect";
    public const string Key = "Key";
    public const string Previous = "Previous";
    public const string Next = "Next";
    public const string Pass = "Pass";
}
