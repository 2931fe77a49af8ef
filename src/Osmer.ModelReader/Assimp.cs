using System.Runtime.InteropServices;

namespace Osmer.ModelReader;

/// <summary>What is needed of the library that reads models.</summary>
internal static partial class Assimp
{
    /// <summary>Triangles with shared corners and smooth normals, sorted by kind and in metres.</summary>
    public const uint Steps = Triangulate | JoinIdenticalVertices | GenSmoothNormals | SortByKind | GlobalScale;

    private const string Library = "assimp";
    private const uint JoinIdenticalVertices = 0x2, Triangulate = 0x8, GenSmoothNormals = 0x40, SortByKind = 0x8000, GlobalScale = 0x8000000;

    /// <summary>Linux has it in a package of its own, with the number of its form in the name; to other systems it comes with the program.</summary>
    private static readonly string[] Names = OperatingSystem.IsLinux() ? ["libassimp.so.6", "libassimp.so.5"] : [Library];

    static Assimp() => NativeLibrary.SetDllImportResolver(typeof(Assimp).Assembly, (_, assembly, search) =>
        Names.Select(name => NativeLibrary.TryLoad(name, assembly, search, out var library) ? library : 0).FirstOrDefault(library => library != 0));

    [LibraryImport(Library, EntryPoint = "aiImportFile", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint Import(string file, uint steps);

    [LibraryImport(Library, EntryPoint = "aiExportScene", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int Export(nint scene, string form, string file, uint steps);

    [LibraryImport(Library, EntryPoint = "aiGetErrorString")]
    public static partial nint Error();
}
