/*
 * Keeps released objects on a stack and makes a new one only when that stack is empty.
 */
namespace Osmer.Viewer.Ui;

/// <summary>Lends out things that are needed briefly and often, the last one given back first.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : class, new()
{
    private readonly Stack<T> m_Stack = [];

    public int countAll { get; private set; }

    public int countInactive => m_Stack.Count;

    /// <summary>
    /// Rises and falls with Get and Release: three made and one back on the stack leaves two.
    /// </summary>
    public int countActive => countAll - countInactive;

    public T Get()
    {
        if (!m_Stack.TryPop(out var element))
        {
            element = new T();
            countAll++;
        }

        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        // Compares by reference, so two distinct objects that count as equal can both be kept.
        if (m_Stack.Any(kept => ReferenceEquals(kept, element)))
        {
            osmer_log.error_log("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }

        actionOnRelease?.Invoke(element);
        m_Stack.Push(element);
    }
}
