/*
 * Searches the loaded assemblies whose names start with "Osmer." for a type with exactly this bare
 * name.
 */
namespace Osmer.Core.Util;

/// <summary>Finds classes of the viewer by their names.</summary>
[Offered]
public static class TypeFinder
{
    /// <summary>
    /// Namespaces don't count: of several types with one name, the first found is returned.
    /// </summary>
    public static Type ResolveType(string className) =>
        AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly.GetName().Name!.StartsWith("Osmer.", StringComparison.Ordinal))
            .SelectMany(assembly => assembly.GetTypes())
            .FirstOrDefault(type => type.Name == className)
        ?? throw new ArgumentException($"Cant't find Class by class name:'{className}'", nameof(className));
}
