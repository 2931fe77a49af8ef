namespace Osmer.Viewer.Scene;

/// <summary>Names the type of a command's data, or each that it may have.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CarriesAttribute(params Type[] types) : Attribute
{
    public IReadOnlyList<Type> Types { get; } = types;

    /// <summary>Its receivers also know what to do without data.</summary>
    public bool IsOptional { get; init; }

    public bool Fits(object? data) => data is null ? IsOptional : types.Any(type => type.IsInstanceOfType(data));
}
