/*
 * Copies an object graph by reflection: Copy calls itself for list items, public fields and
 * properties with a public setter, and notes each new object by reference in a dictionary shared
 * by the whole run. Values are handed back as they are, and cloneable objects decide on their own
 * copy.
 */
using System.Collections;
using System.Reflection;

namespace Osmer.Core.Tools;

/// <summary>Copies records through their public members, with all that they refer to.</summary>
public static class CopyUtil
{
    public static T? CopyObject<T>(T? obj) where T : class => (T?)PriCopyOjbect(obj);

    public static object? PriCopyOjbect(object? obj) => Copy(obj, new(ReferenceEqualityComparer.Instance));

    /// <param name="copies">What is met again gets the same copy, so that records which refer to each other end.</param>
    private static object? Copy(object? original, Dictionary<object, object> copies)
    {
        if (original is null or ValueType) return original;
        // Strings end here and return themselves; an array's Clone is shallow, so its elements are
        // shared with the original.
        if (original is ICloneable cloneable) return cloneable.Clone();
        if (copies.TryGetValue(original, out var copy)) return copy;
        var type = original.GetType();
        // Noted before its members are filled, or a cycle would never end. The type needs a public
        // constructor without parameters.
        copies[original] = copy = Activator.CreateInstance(type)!;
        // For a list only the items are copied, not further members of its type.
        if (copy is IList items)
        {
            foreach (var item in (IList)original) items.Add(Copy(item, copies));
            return copy;
        }

        const BindingFlags members = BindingFlags.Public | BindingFlags.Instance;
        foreach (var field in type.GetFields(members)) field.SetValue(copy, Copy(field.GetValue(original), copies));
        foreach (var property in type.GetProperties(members).Where(property => property.GetSetMethod() is not null))
        {
            // An indexer can't be read without its arguments and ends in the handler, so it costs
            // a log line and not the whole copy.
            try { property.SetValue(copy, Copy(property.GetValue(original), copies)); }
            catch (Exception error) when (error is TargetInvocationException or TargetParameterCountException or MissingMethodException or ArgumentException)
            {
                osmer_log.osmer_write_log($"{type.Name}.{property.Name} isn't copied: {error.Message}");
            }
        }

        return copy;
    }
}
