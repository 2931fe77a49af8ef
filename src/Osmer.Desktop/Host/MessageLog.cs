namespace Osmer.Desktop.Host;

/// <summary>What passed between host and viewer, the latest at the end; the oldest are forgotten in time.</summary>
public sealed class MessageLog
{
    private const int Limit = 5000;
    private readonly Queue<HostMessage> messages = [];

    public event Action<HostMessage>? Added;

    /// <summary>How many there were since the start.</summary>
    public int Count { get; private set; }

    public void Add(HostMessage message)
    {
        Count++;
        messages.Enqueue(message);
        if (messages.Count > Limit) messages.Dequeue();
        Added?.Invoke(message);
    }

    /// <summary>Those that came after the first <paramref name="count"/>.</summary>
    public IEnumerable<HostMessage> Since(int count) => messages.Skip(count - (Count - messages.Count));
}
