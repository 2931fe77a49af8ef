namespace Osmer.Courseware;

/// <summary>A question that no page holds; those on pages are <see cref="VqaElement"/>. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed class QaElement : ElementBaseClass;
