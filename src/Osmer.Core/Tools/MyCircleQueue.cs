/*
 * Wraps a Queue and remembers the last item pushed, because a Queue shows its front but not its
 * rear.
 */
namespace Osmer.Core.Tools;

/// <summary>A queue that grows as it fills, and shows both of its ends.</summary>
public sealed class MyCircleQueue<T>(int queueSize)
{
    private readonly Queue<T> queue = queueSize >= 1 ? new(queueSize) : throw new ArgumentOutOfRangeException(nameof(queueSize), "传入的队列长度不能小于1。");
    private T newest = default!;

    public bool IsEmpty => queue.Count == 0;

    private Queue<T> Filled => IsEmpty ? throw new InvalidOperationException("队列为空。") : queue;

    [Offered]
    public void Push(T item) => queue.Enqueue(newest = item);

    [Offered]
    public T Pop() => Filled.Dequeue();

    public T FrontItem() => Filled.Peek();

    /// <summary>
    /// Filled throws when nothing is left; with one item, front and rear are the same, so the front
    /// serves.
    /// </summary>
    [Offered]
    public T RearItem() => Filled.Count > 1 ? newest : FrontItem();
}
