/*
 * Holds folder paths as constants and tells the kind of asset from how a path begins. GetAssetType
 * goes through the Types table from the top and takes the first entry whose start fits. A path
 * that fits none gets AssetType.Unknown, because the default of the tuple holds the enum value 0.
 * So Unknown must keep that value.
 */
namespace Osmer.Core.Data;

/// <summary>The folders of the assets, and what each of them holds. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class AssetChildPath
{
    /// <summary>
    /// No entry in Types covers this folder, nor Lang, Bundle, Image or Facelift, so their paths
    /// count as Unknown.
    /// </summary>
    public const string UI = "UI";
    public const string Config = "Config";
    public const string Lang = "Lang";
    /// <summary>
    /// Stands without "Lang/" in front, unlike the subfolders of Sprite or Icon, which carry their
    /// parent in the value.
    /// </summary>
    public const string LangTxtAtlas = "TxtAtlas";
    public const string Sprite = "Sprite";
    public const string SpriteBuilding = "Sprite/Building";
    public const string SpriteSection = "Sprite/Section";
    public const string Icon = "Icon";
    /// <summary>
    /// Counts as Texture, not as Blueform like Unit: only the beginning of the path decides, and
    /// that is "Icon".
    /// </summary>
    public const string IconUnit = "Icon/Unit";
    public const string IconSkill = "Icon/Skill";
    public const string IconProp = "Icon/Prop";
    public const string IconEquip = "Icon/Equip";
    public const string IconBuilding = "Icon/Building";
    public const string IconAchieve = "Icon/Achieve";
    public const string IconGuild = "Icon/Guild";
    public const string IconGuide = "Icon/Guide";
    public const string IconMeritTitle = "Icon/MeritTitle";
    public const string IconHeadBorder = "Icon/HeadBorder";
    public const string IconDifficulty = "Icon/Difficulty";
    public const string IconEmoji = "Icon/Emoji";
    public const string IconTrain = "Icon/Train";
    public const string IconRobber = "Icon/Robber";
    /// <summary>
    /// Has no slash after "Icon", yet still counts as Texture, since the comparison ignores folder
    /// borders.
    /// </summary>
    public const string IconGene = "IconGene";
    public const string IconAura = "Icon/Aura";
    public const string Preview = "Preview";
    public const string PreviewActivity = "Preview/Activity";
    public const string PreviewBanner = "Preview/Banner";
    public const string PreviewBg = "Preview/Bg";
    public const string PreviewSmallSectionBg = "Preview/SmallSectionBg";
    public const string PreviewBuilding = "Preview/Building";
    public const string PreviewCardBg = "Preview/CardBg";
    public const string PreviewChatTitle = "Preview/ChatTitle";
    public const string PreviewChatVipLevel = "Preview/ChatVipLevel";
    public const string PreviewGacha = "Preview/Gacha";
    public const string PreviewGuild = "Preview/Guild";
    public const string PreviewLoading = "Preview/Loading";
    public const string PreviewPay = "Preview/Pay";
    public const string PreviewSceneThumb = "Preview/SceneThumb";
    public const string PreviewTitle = "Preview/Title";
    public const string PreviewTrial = "Preview/Trial";
    public const string PreviewUnitCard = "Preview/UnitCard";
    public const string PreviewDailyChallenge = "Preview/DailyChallenge";
    public const string Dynamic = "Dynamic";
    /// <summary>
    /// The same last folder as in PreviewBg, but another kind: this one is Blueform, that one
    /// Texture.
    /// </summary>
    public const string DynamicBg = "Dynamic/Bg";
    public const string DynamicCampBg = "Dynamic/CampBg";
    public const string DynamicCampSite = "Dynamic/CampSite";
    public const string DynamicUnitPaint = "Dynamic/UnitPaint";
    public const string DynamicGuide = "Dynamic/Guide";
    public const string Sound = "Sound";
    public const string SoundBGM = "Sound/BGM";
    public const string SoundHit = "Sound/Hit";
    public const string SoundSkill = "Sound/Skill";
    public const string SoundUnit = "Sound/Unit";
    public const string SoundGuide = "Sound/Guide";
    public const string Effect = "Effect";
    public const string Unit = "Unit";
    /// <summary>
    /// The value begins with "Slot/", which the constant's name doesn't show; Types has no such
    /// start, so Wing and Glass are Unknown.
    /// </summary>
    public const string Wing = "Slot/Wing";
    public const string Glass = "Slot/Glass";
    public const string Bundle = "Bundle";
    public const string Image = "Image";
    public const string Facelift = "Facelift";

    /// <summary>
    /// No start here is the beginning of another, so the order doesn't matter yet. A longer start
    /// with a type of its own, such as "Icon/Unit", would have to stand before "Icon" to be found.
    /// Starts must be relative to the asset root: "/Icon/a" or "Assets/Icon/a" fits none, while
    /// "icon/a" gives Texture.
    /// </summary>
    private static readonly (string Start, AssetType Type)[] Types =
    [
        (Preview, AssetType.Texture), (Icon, AssetType.Texture), (Dynamic, AssetType.Blueform), (Unit, AssetType.Blueform),
        (Effect, AssetType.Blueform), (Sound, AssetType.AudioClip), (Sprite, AssetType.Sprite), (Config, AssetType.Text),
    ];

    /// <summary>What lies at a path, by its first letters in any case.</summary>
    [Offered]
    public static AssetType GetAssetType(string childPath) =>
        Types.FirstOrDefault(type => childPath.StartsWith(type.Start, StringComparison.OrdinalIgnoreCase)).Type;
}
