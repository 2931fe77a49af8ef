namespace Osmer.Core.Util;

/// <summary>Ends work of other threads on the main thread, where the viewer's own state may be touched.</summary>
public static class MainThreadTasks
{
    /// <summary>A task that is done once <paramref name="finish"/> has run, at the beginning of a frame.</summary>
    public static Task<TResult> OnMainThread<T, TResult>(this Task<T> work, Func<T, TResult> finish)
    {
        var queue = ViewerContext.Current.World.MainThread;
        var result = new TaskCompletionSource<TResult>();
        queue.PostAfter(work, () =>
        {
#pragma warning disable RS0030 // The work is done.
            try { result.SetResult(finish(work.GetAwaiter().GetResult())); }
#pragma warning restore RS0030
            catch (Exception error) { result.SetException(error); }
        });
        return result.Task;
    }
}
