namespace Osmer.Viewer.Ui;

/// <summary>What copying a view for a slide puts on the clipboard: its picture, or its name as a text.</summary>
public static class PPTSetting
{
    public const int PictureMode = 0;
    public const int TextMode = 1;

    private const string PPTModePlayerStr = "PPTMode";

    public static int GetPPTModel() => ViewerContext.Current.Settings.GetInt(PPTModePlayerStr);

    public static void SavePPTMode(int mode) => ViewerContext.Current.Settings.SetInt(PPTModePlayerStr, mode);
}
