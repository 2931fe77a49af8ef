namespace Osmer.Viewer.Ui;

/// <summary>Tells the user in passing what became of something he asked for.</summary>
public static class Tell
{
    private const float Seconds = 2;

    /// <summary>A path takes longer to read.</summary>
    private const float LongSeconds = 8;

    public static string Text(int id) => MultiLanguageSystem.Instance.GetTxtContent(id);

    public static void Done(int id) => ViewerContext.Current.Neighbours.Ui.CreatToast(Text(id), Seconds, ToastKind.Done);

    /// <summary>Says where a file lies.</summary>
    public static void Lies(int id, string path) => ViewerContext.Current.Neighbours.Ui.CreatToast(string.Format(Text(id), path), LongSeconds, ToastKind.Done);

    public static void Trouble(int id) => Trouble(Text(id));

    /// <summary>For more than a few words.</summary>
    public static void TroubleToRead(string text) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, LongSeconds, ToastKind.Trouble);

    public static void Trouble(string text) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, Seconds, ToastKind.Trouble);
}
