namespace Osmer.Viewer.Ui;

/// <summary>The names of what a clipboard can hold. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ClipboardDataFormat
{
    public const string TEXT = "Text";
    public const string IMAGE = "Image";
    public const string FILEDROP = "FileDrop";
    public const string AUDIO = "Audio";
    public const string USERDEFINED = "UserDefined";
}
