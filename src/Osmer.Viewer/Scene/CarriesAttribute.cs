namespace Osmer.Viewer.Scene;

/// <summary>Names the type of a command's data.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CarriesAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;

    /// <summary>Its receivers also know what to do without data.</summary>
    public bool IsOptional { get; init; }

    public bool Fits(object? data) => data is null ? IsOptional : Type.IsInstanceOfType(data);
}
