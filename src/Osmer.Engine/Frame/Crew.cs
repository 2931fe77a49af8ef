using System.Runtime.ExceptionServices;

namespace Osmer.Engine;

/// <summary>Threads that wait to share long work of a frame with the frame's own thread.</summary>
/// <remarks>The runtime's pool wakes its threads one after the other: by the time the third is awake, such work is done.</remarks>
internal static class Crew
{
    private static readonly AutoResetEvent[] Calls = [.. Enumerable.Range(1, Environment.ProcessorCount - 1).Select(_ => Hire())];
    private static volatile Job? job;

    /// <summary>Does a piece of work for each number below <paramref name="count"/>.</summary>
    /// <param name="count">How many pieces there are.</param>
    /// <param name="work">Does one, on any thread.</param>
    /// <param name="finish">Gets them one after the other on the caller's thread, while others are still at work.</param>
    public static void Share(int count, Action<int> work, Action<int> finish)
    {
        lock (Calls)
        {
            var mine = job = new Job(count, work);
            foreach (var call in Calls) call.Set();
            for (var i = 0; i < count; i++)
            {
                mine.Await(i);
                finish(i);
            }

            job = null;
            mine.Tell();
        }
    }

    private static AutoResetEvent Hire()
    {
        var call = new AutoResetEvent(false);
        new Thread(Wait) { IsBackground = true, Name = "Crew" }.Start();
        return call;

        void Wait()
        {
            while (call.WaitOne())
                while (job?.Help() is true) { }
        }
    }

    /// <summary>Who wakes late finds nothing left in it, also when the next one has begun.</summary>
    private sealed class Job(int count, Action<int> work)
    {
        private readonly bool[] isDone = new bool[count];
        private int next;
        private Exception? failure;

        /// <summary>Does one more piece; false when none is left.</summary>
        public bool Help()
        {
            var piece = Interlocked.Increment(ref next) - 1;
            if (piece >= count) return false;
            try
            {
                work(piece);
            }
            catch (Exception exception)
            {
                failure = exception;
            }

            Volatile.Write(ref isDone[piece], true);
            return true;
        }

        public void Await(int piece)
        {
            var spin = new SpinWait();
            while (!Volatile.Read(ref isDone[piece]))
                // The others are at their last pieces: sleeping would take longer.
                if (!Help()) spin.SpinOnce(-1);
        }

        /// <summary>What went wrong on any thread goes wrong for the caller, once nobody is at work any more.</summary>
        public void Tell()
        {
            if (failure is not null) ExceptionDispatchInfo.Throw(failure);
        }
    }
}
