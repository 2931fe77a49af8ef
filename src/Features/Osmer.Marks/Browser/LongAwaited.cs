using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>Has a list that the server is slow to give, or never gives, say so in its place. One that comes at once needs no word before it.</summary>
internal static class LongAwaited
{
    public const float NoticedSeconds = 0.5f;

    public static void Tell(UiObject word, Func<bool> isAwaited) => Tick.StartTasklingInvoke(Wait(word, isAwaited));

    private static IEnumerator<Step?> Wait(UiObject word, Func<bool> isAwaited)
    {
        yield return Step.Seconds(NoticedSeconds);
        if (!word.IsDisposed && isAwaited()) word.Visible = true;
    }
}
