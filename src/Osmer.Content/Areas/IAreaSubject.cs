using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>Something that is taught by areas on the body. It plans from the description alone; <see cref="AreaSubjects"/> lists them all.</summary>
public interface IAreaSubject
{
    /// <summary>Those whose area misses their part are left out.</summary>
    IEnumerable<Aid> Aids { get; }

    /// <summary>Parts that it needs once more, under another name and in another set.</summary>
    IEnumerable<(string Name, string Set, string Original)> Copies => [];

    /// <summary>Aids that it shapes itself.</summary>
    IEnumerable<OwnAid> OwnAids => [];

    /// <summary>Those that stay empty are not written.</summary>
    IEnumerable<AreaPicture> Pictures { get; }

    /// <summary>Small drawings for lists, each of some aids on their parts, by name.</summary>
    IEnumerable<(string Name, IReadOnlyList<Aid> Aids)> Icons => [];

    /// <summary>Puts the full rows in the place of the written ones; <paramref name="parts"/> holds the aids that were made.</summary>
    void AddRows(IReadOnlyList<Table> tables, PartList parts);
}
