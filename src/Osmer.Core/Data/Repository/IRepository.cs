namespace Osmer.Core.Data;

/// <summary>Keeps the records of one kind.</summary>
public interface IRepository<T>
{
    void Insert(T instance);

    void Delete(T instance);

    void Update(T instance);

    IEnumerable<T> Select(Func<T, bool> predicate);
}
