/*
 * Each thread gets its own pool for each element type, and a list is emptied as it is released.
 */
namespace Osmer.Viewer.Ui;

/// <summary>Lends out empty scratch lists.</summary>
public static class ListPool<T>
{
    [ThreadStatic]
    private static ObjectPool<List<T>>? pool;

    private static ObjectPool<List<T>> Pool => pool ??= new(actionOnRelease: list => list.Clear());

    public static List<T> Get() => Pool.Get();

    public static void Release(List<T> list) => Pool.Release(list);
}
