namespace Osmer.Core.Data;

/// <summary>The group of a part, and whether the part can be shown without it.</summary>
public sealed record SoloRelationEntity(string parent, string support_solo);
