namespace Osmer.Core;

/// <summary>How the body was before the inner course of a meridian took its place, and is to be again.</summary>
/// <param name="Shown">The parts that were seen, comma-separated.</param>
/// <param name="Faded">The see-through ones among them.</param>
/// <param name="HasSkin">The skin was on.</param>
public sealed record CourseChoice(string Shown, string Faded, bool HasSkin);
