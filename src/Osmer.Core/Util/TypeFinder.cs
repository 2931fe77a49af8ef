using System.Reflection;

namespace Osmer.Core.Util;

/// <summary>Finds classes of the viewer by their names.</summary>
public static class TypeFinder
{
    public static Type ResolveType(string className) =>
        Array.Find(Assembly.GetExecutingAssembly().GetTypes(), type => type.Name == className)
        ?? throw new ArgumentException($"Cant't find Class by class name:'{className}'", nameof(className));
}
