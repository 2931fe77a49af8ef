using System.Runtime.InteropServices;
using Osmer.ModelReader;

// "Osmer.ModelReader FILE DUMP" reads a model of another program and writes it in the library's own form.
// It is a process of its own, which a damaged file may end, and which the viewer ends when it takes too much.
if (args is not [var file, var dump, .. var rest]) return 2;
if (rest is not [Rights.GivenUp]) Rights.GiveUp(Path.GetDirectoryName(Path.GetFullPath(dump))!);
try
{
    var scene = Assimp.Import(file, Assimp.Steps);
    if (scene != 0 && Assimp.Export(scene, "assbin", dump, 0) == 0) return 0;
    Console.Error.WriteLine(Marshal.PtrToStringUTF8(Assimp.Error()));
}
catch (DllNotFoundException)
{
    Console.Error.WriteLine("the library for models of other programs is missing here (on Debian the package assimp-utils brings it)");
}

return 1;
