namespace Osmer.Core;

/// <summary>Nothing in this program calls it: it is offered to hosts and later modules. A test finds where this is missing, and where it isn't true any more.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Method, Inherited = false)]
public sealed class OfferedAttribute : Attribute;
