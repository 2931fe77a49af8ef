using Osmer.Content.Parts;

namespace Osmer.Content.Exams;

/// <summary>A question in both languages.</summary>
/// <param name="Correct">The letters of the right options; without options, the sphere of an acupoint.</param>
internal sealed record Question(int Id, Naming Title, IReadOnlyList<Naming> Options, string Correct, bool IsEasy = false);
