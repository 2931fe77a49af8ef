namespace Osmer.Core.Data;

/// <summary>How far a table or a group of tables has been brought up to date.</summary>
public sealed record VevaTabVersionDefinition(int Id, string TabName, int Version, string Remark, string UpdateTime);
