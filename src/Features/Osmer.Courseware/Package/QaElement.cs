namespace Osmer.Courseware;

/// <summary>A question that no page holds; those on pages are <see cref="VqaElement"/>.</summary>
public sealed class QaElement : ElementBaseClass;
