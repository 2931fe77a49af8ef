using Osmer.Viewer.Scene;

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
    public static void Lies(int id, string path) => DoneToRead(string.Format(Text(id), path));

    /// <summary>For more than a few words.</summary>
    public static void DoneToRead(string text) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, LongSeconds, ToastKind.Done);

    public static void Trouble(int id) => Trouble(Text(id));

    /// <summary>For more than a few words.</summary>
    public static void TroubleToRead(string text) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, LongSeconds, ToastKind.Trouble);

    public static void Trouble(string text) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, Seconds, ToastKind.Trouble);

    /// <summary>Explains a mode of the view in front, and goes with that: the next view begins without the mode.</summary>
    public static void Tip(string text, float seconds)
    {
        ViewerContext.Current.Neighbours.Ui.CreatToast(text, seconds);
        Tick.StartTasklingInvoke(GoWithView(text, seconds));
    }

    /// <summary>Takes a tip down when its mode has ended, or it would seem to speak of the next one.</summary>
    public static void EndTip(string text) => ViewerContext.Current.World.FindComponent<ToastController>()?.TakeBack(text);

    private static IEnumerator<Step?> GoWithView(string text, float seconds)
    {
        var (view, world) = (FrontView.Identity, ViewerContext.Current.World);
        var end = world.Clock.RealTime + seconds;
        yield return Step.Until(() => FrontView.Identity != view || world.Clock.RealTime >= end);
        if (world.Clock.RealTime < end) EndTip(text);
    }
}
