namespace Osmer.Besides;

/// <summary>What is photographed in one go.</summary>
/// <param name="View">The number of the view that it shows.</param>
/// <param name="Name">What its pictures are called.</param>
/// <param name="Steps">Lines of a host script.</param>
internal sealed record Scene(string View, string Name, IReadOnlyList<string> Steps);
