namespace Osmer.Core;

/// <summary>What is chosen in the bar below a view without a scene.</summary>
/// <param name="Page">What it tells of.</param>
/// <param name="IsEmpty">There is nothing to tell yet.</param>
/// <param name="Text">The kind of the text that somebody has opened, or empty when he has closed it; nothing as long as the layout decides.</param>
/// <param name="Section">The section that is open; nothing in lessons of earlier versions.</param>
/// <param name="IsWide">Beside a picked structure a wide window has the texts of its nerve, an upright one those of the structure; nothing in lessons of earlier versions.</param>
public sealed record BarChoice(string Page, bool IsEmpty, string? Text, SectionChoice? Section = null, bool? IsWide = null);
