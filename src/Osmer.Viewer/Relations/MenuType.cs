namespace Osmer.Viewer.Relations;

/// <summary>The kinds of tabs, as the content database names them.</summary>
public static class MenuType
{
    public const string text = "text";
    public const string LabelList = "LabelList";

    /// <summary>Origin and insertion of a muscle.</summary>
    public const string SSP = "SSP";

    /// <summary>Structures with the same blood supply.</summary>
    public const string gongxue = "gongxue";

    /// <summary>Structures with the same nerve supply.</summary>
    public const string zhipei = "zhipei";

    public const string video = "video";
    public const string animation = "animation";
    public const string videoList = "videoList";

    /// <summary>Videos of a muscle's function.</summary>
    public const string GN = "GN";

    /// <summary>Videos that stretch a muscle.</summary>
    public const string LS = "LS";

    /// <summary>Videos that train a muscle.</summary>
    public const string DL = "DL";

    /// <summary>Bony landmarks.</summary>
    public const string NBZ = "NBZ";

    /// <summary>Bony structures.</summary>
    public const string NJG = "NJG";

    /// <summary>Form parts of a bone.</summary>
    public const string NXT = "NXT";

    /// <summary>Sections of the mouth.</summary>
    public const string KQPM = "KQPM";

    /// <summary>The three kinds of bony entries, as the table of landmarks calls them.</summary>
    public const string BZ = "BZ";

    public const string JG = "JG";
    public const string XT = "XT";

    /// <summary>Switches the inner course of a meridian.</summary>
    public const string xunhuan = "xunhuan";

    /// <summary>The sections through an acupoint.</summary>
    public const string PouMian = "PouMian";

    /// <summary>The muscles that a nerve supplies.</summary>
    public const string zhipeiMuscle = "zhipeiMuscle";

    /// <summary>The places where a nerve is trapped.</summary>
    public const string kayadian = "kayadian";

    /// <summary>The muscles that trap it at one of them.</summary>
    public const string kayajirou = "kayajirou";

    /// <summary>The regions that suffer from that.</summary>
    public const string yinxiangbuwei = "yinxiangbuwei";

    /// <summary>A page of the web; such rows are no tabs.</summary>
    public const string html = "html";
}
