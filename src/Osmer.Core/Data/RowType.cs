using System.Globalization;
using System.Reflection;

namespace Osmer.Core.Data;

/// <summary>Knows the members of a row record, which are named like the columns of its table.</summary>
internal sealed class RowType<T> where T : class, new()
{
    private static readonly Func<object, object> Clone =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    private RowType(IEnumerable<RowMember> members) => Members = [.. members];

    /// <summary>The public fields, in the order in which they are written down.</summary>
    public static RowType<T> Fields { get; } = new(typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public)
        .OrderBy(field => field.MetadataToken)
        .Select(field => new RowMember(field.Name, field.FieldType, IsKey(field), field.GetValue, field.SetValue)));

    /// <summary>The public properties that can be set, in the order in which they are written down.</summary>
    public static RowType<T> Properties { get; } = new(typeof(T).GetProperties(BindingFlags.Instance | BindingFlags.Public)
        .Where(property => property.CanWrite)
        .OrderBy(property => property.MetadataToken)
        .Select(property => new RowMember(property.Name, property.PropertyType, IsKey(property), property.GetValue, property.SetValue)));

    /// <summary>The fields of a record of fields, the properties of one that has none.</summary>
    public static RowType<T> Either => Fields.Members.Count > 0 ? Fields : Properties;

    public static string Table => typeof(T).Name;

    public IReadOnlyList<RowMember> Members { get; }

    public RowMember Key => Members.FirstOrDefault(member => member.IsKey)
        ?? throw new InvalidOperationException($"No member of {Table} is marked as its primary key.");

    /// <summary>A record of its own, so that changes don't reach the one that is kept.</summary>
    public static T Copy(T row) => (T)Clone(row);

    /// <summary>The members with their texts, as they are stored.</summary>
    public IEnumerable<(string Column, string? Value)> ValuesOf(T row) =>
        Members.Select(member => (member.Name, (string?)member.TextOf(row)));

    /// <summary>Reads a row strictly: every member needs its column and a value that it can hold.</summary>
    public T Read(DbRow row)
    {
        var record = new T();
        foreach (var member in Members)
        {
            if (!row.Has(member.Name))
                throw new InvalidOperationException($"The result has no column {member.Name} for {Table}.");
            try
            {
                // Only a number becomes a yes or no: as a text it would have to be one of these words.
                member.Set(record, Convert.ChangeType(row.Raw(member.Name) is long number ? number : row[member.Name], member.Type, CultureInfo.InvariantCulture));
            }
            catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException)
            {
                throw new FormatException($"\"{row[member.Name]}\" in the column {member.Name} is no {member.Type.Name} for {Table}.", error);
            }
        }
        return record;
    }

    /// <summary>Reads a row as far as it goes: what is missing is empty or 0, and the log tells it.</summary>
    public T ReadLeniently(DbRow row)
    {
        var record = new T();
        foreach (var member in Members)
            member.Set(record, member.Type == typeof(int) ? row.Number(member.Name) : row[member.Name]);
        return record;
    }

    /// <summary>Takes the whole numbers and texts of the given members; all else stays as the record was made.</summary>
    public static T ReadPlain(DbRow row, IReadOnlyList<RowMember> present)
    {
        var record = new T();
        foreach (var member in present)
        {
            object? value = row.Raw(member.Name) switch { long number => (int)number, string text => text, _ => null };
            if (value is null) continue;
            if (value.GetType() != member.Type)
                throw new InvalidOperationException($"\"{value}\" in the column {member.Name} is no {member.Type.Name} for {Table}.");
            member.Set(record, value);
        }
        return record;
    }

    private static bool IsKey(MemberInfo member) => member.IsDefined(typeof(PrimaryKeyAttribute));
}
