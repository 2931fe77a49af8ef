/*
 * Checks the import of FBX models, alone or in a zip archive, through ModelImporter and through
 * PartSetStore. The models are written as text by WriteFbx and Leg, so their units, axes and
 * places are known and the expected numbers can be worked out by hand. Imported parts are in
 * metres, with y up and x mirrored against the file. One test runs the model reader as a process
 * of its own to see where it can write. The temporary folder belongs to one test instance and is
 * deleted by Dispose.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine.Tests;

public sealed class ModelImporterTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-models-").FullName;

    [Fact]
    public async Task A_model_of_another_program_stands_in_our_space_also_out_of_an_archive()
    {
        var zip = Path.Combine(folder, "piece.zip");
        using (var archive = ZipFile.Open(zip, ZipArchiveMode.Create))
            archive.CreateEntryFromFile(WriteFbx(), "piece.fbx");
        var store = new PartSetStore();
        var set = await store.Load(zip).Task;

        var part = set.Find("GuGu_L")!;
        // The file puts the model at x = 10 centimetres, which becomes 0.1 m and changes its sign
        // with the mirroring.
        Assert.Equal(-0.1f, part.Position.X, 4);
        var mesh = part.Mesh!;
        Assert.Equal(-1f, mesh.Positions.Min(point => point.X), 4);
        var (a, b, c) = (mesh.Positions[mesh.Indices[0]], mesh.Positions[mesh.Indices[1]], mesh.Positions[mesh.Indices[2]]);
        // Mirroring one axis turns a triangle's winding around, so the importer has to reverse the
        // order of the corners too; otherwise this product would point to the back.
        Assert.True(Vector3.Cross(b - a, c - a).Z > 0, "the face must look to the front");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void An_archive_of_files_with_z_up_stands_upright_and_whole_with_its_parts_side_by_side(int centimetresPerUnit)
    {
        var zip = Path.Combine(folder, "legs.zip");
        using (var archive = ZipFile.Open(zip, ZipArchiveMode.Create))
        {
            foreach (var side in new[] { "L", "R" })
            {
                using var entry = new StreamWriter(archive.CreateEntry($"legs/{side}.fbx").Open());
                entry.Write(Leg(side, centimetresPerUnit));
            }
        }

        var set = ModelImporter.Read(zip);
        // The tibia is a child of the femur in the file but a root here, and the parts follow the
        // order of the archive's entries.
        Assert.Equal(["Femur_L", "Tibia_L", "Femur_R", "Tibia_R"], set.Roots.Select(part => part.Name));
        // The femur's two triangles have different materials, and both colours must survive within
        // the one mesh.
        Assert.Equal(2, set.Find("Femur_L")!.Mesh!.Colours!.Distinct().Count());

        // Seen from the front, the body's left lies at -x; a femur reaches from 1 m to 2 m, and its tibia hangs below it.
        var world = new World();
        set.Instantiate(world);
        // The left femur covers x from -1 to -2 and y from 1 to 2. The first two points lie in its
        // upper and its lower triangle, so a lost half of the square would be noticed. The tibia
        // points hit only if the parent's offset was added: 1 m up for the femur, 1 m down for the
        // tibia, which leaves it between 0 and 1.
        foreach (var (x, y, name) in new[] { (-1.2f, 1.8f, "Femur_L"), (-1.8f, 1.2f, "Femur_L"), (-1.5f, 0.2f, "Tibia_L"), (1.5f, 0.2f, "Tibia_R") })
        {
            Assert.True(world.Rays.Cast(new Ray(new Vector3(x, y, 5), -Vector3.UnitZ), out var hit), name);
            Assert.Equal(name, hit.Entity.Name);
            // The front of the file is -y and must become +z, towards the origin of the ray.
            Assert.True(hit.Normal.Z > 0.99f);
        }
    }

    [Fact]
    public async Task A_file_is_kept_while_somebody_uses_it_and_read_anew_after_a_failure()
    {
        var store = new PartSetStore();
        var path = Path.Combine(folder, "later.fbx");
        // The file doesn't exist yet. The failure comes through the task, and the store must not
        // keep it, or the loads below would fail as well.
        await Assert.ThrowsAnyAsync<Exception>(() => store.Load(path).Task);
        File.Move(WriteFbx(), path);
        var first = store.Load(path);
        var second = store.Load(path);
        var set = await first.Task;
        Assert.Same(set, await second.Task);
        first.Release();
        // Releasing the same request twice counts once; otherwise it would use up the share of the
        // second request, and the set could be dropped.
        first.Release();
        Assert.Same(set, await store.Load(path).Task);
    }

    [Fact]
    public void A_damaged_model_is_refused_with_its_name_and_the_reason()
    {
        var path = WriteFbx();
        // The last 60 characters hold the whole Connections section and the end of Objects, so the
        // text breaks off with braces still open.
        File.WriteAllText(path, File.ReadAllText(path)[..^60]);
        var exception = Assert.Throws<InvalidDataException>(() => ModelImporter.Read(path));
        Assert.StartsWith("piece.fbx can't be read as a model: ", exception.Message);
    }

    [Fact]
    public void Whoever_takes_over_the_reader_writes_nowhere_but_into_its_folder()
    {
        // Linux before 5.13, and some containers, can't keep it there.
        if (Call(444, 0, 0, 1) < 1) return;
        // The reader's target lies in a folder of its own, so that the place outside it is still
        // within the test's folder and gets cleaned up.
        Directory.CreateDirectory(Path.Combine(folder, "own"));
        var (dump, outside) = (Path.Combine(folder, "own", "dump"), Path.Combine(folder, "outside"));
        // This first run must succeed, as it shows that the later failure comes from the link and
        // not from a reader that can't run at all.
        Assert.True(Read(dump));
        File.Delete(dump);
        // The target keeps its permitted name but now leads out of the folder, so a check of the
        // path alone wouldn't stop the writing.
        File.CreateSymbolicLink(dump, outside);
        Assert.False(Read(dump));
        Assert.False(File.Exists(outside));

        bool Read(string target)
        {
#pragma warning disable RS0030 // The reader is a program of its own.
            using var reader = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Osmer.ModelReader.dll"), WriteFbx(), target])
#pragma warning restore RS0030
            {
                RedirectStandardError = true,
                Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
            })!;
            // The exit code can be read only after the process has ended.
            reader.WaitForExit();
            return reader.ExitCode == 0;
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The C library's general way into the kernel: the first argument chooses the call, the others
    /// are handed on. It returns -1 on failure, which the caller's comparison with 1 covers.
    /// </summary>
    [DllImport("libc", EntryPoint = "syscall")]
    private static extern long Call(long number, nint first, nint second, nint third);

    /// <summary>Two squares of a metre, the second a child of the first, in a file whose z is up and whose front is -y.</summary>
    private static string Leg(string side, int centimetresPerUnit)
    {
        // How many file units make a metre: 100 for a unit of 1 cm, 1 for a unit of 100 cm. The
        // division is whole, so the argument must divide 100; above 100 the result would be 0 and
        // the squares would shrink to points.
        var metre = 100 / centimetresPerUnit;
        // FBX marks the last corner of a polygon by its bitwise complement, so 0,1,-3 is the
        // triangle 0,1,2 and 0,2,-4 is 0,2,3.
        var square = $$"""
            Vertices: *12 { a: 0,0,0,{{metre}},0,0,{{metre}},0,{{metre}},0,0,{{metre}} }
            PolygonVertexIndex: *6 { a: 0,1,-3,0,2,-4 }
            """;
        // With two dollar signs, single braces belong to the FBX text and double ones enclose a
        // value. A connection names the child first: 21,20 hangs the tibia below the femur, and
        // 20,0 puts the femur at the root.
        return $$"""
            ; FBX 7.4.0 project file
            FBXHeaderExtension:  { FBXHeaderVersion: 1003
                FBXVersion: 7400 }
            GlobalSettings:  { Version: 1000
                Properties70:  {
                    P: "UpAxis", "int", "Integer", "",2
                    P: "UpAxisSign", "int", "Integer", "",1
                    P: "FrontAxis", "int", "Integer", "",1
                    P: "FrontAxisSign", "int", "Integer", "",-1
                    P: "CoordAxis", "int", "Integer", "",0
                    P: "CoordAxisSign", "int", "Integer", "",1
                    P: "UnitScaleFactor", "double", "Number", "",{{centimetresPerUnit}}
                } }
            Objects:  {
                Geometry: 10, "Geometry::", "Mesh" { {{square}}
                    LayerElementMaterial: 0 { MappingInformationType: "ByPolygon"
                        ReferenceInformationType: "IndexToDirect"
                        Materials: *2 { a: 0,1 } }
                    Layer: 0 { LayerElement:  { Type: "LayerElementMaterial"
                        TypedIndex: 0 } } }
                Geometry: 11, "Geometry::", "Mesh" { {{square}} }
                Model: 20, "Model::Femur_{{side}}", "Mesh" { Version: 232
                    Properties70:  { P: "Lcl Translation", "Lcl Translation", "", "A",{{(side == "L" ? 1 : -2) * metre}},0,{{metre}} } }
                Model: 21, "Model::Tibia_{{side}}", "Mesh" { Version: 232
                    Properties70:  { P: "Lcl Translation", "Lcl Translation", "", "A",0,0,{{-metre}} } }
                Material: 30, "Material::Bone", "" { Properties70:  { P: "DiffuseColor", "Color", "", "A",0.9,0.85,0.7 } }
                Material: 31, "Material::Cartilage", "" { Properties70:  { P: "DiffuseColor", "Color", "", "A",0.5,0.7,0.9 } }
            }
            Connections:  {
                C: "OO",20,0
                C: "OO",21,20
                C: "OO",10,20
                C: "OO",11,21
                C: "OO",30,20
                C: "OO",31,20
            }
            """;
    }

    /// <summary>A triangle that looks to the front, 10 cm to the left, in centimetres.</summary>
    private string WriteFbx()
    {
        // Each call writes the same path anew, so a test that moves or damages the file can ask
        // for a fresh one.
        var path = Path.Combine(folder, "piece.fbx");
        File.WriteAllText(path, """
            ; FBX 7.4.0 project file
            FBXHeaderExtension:  { FBXHeaderVersion: 1003
            	FBXVersion: 7400 }
            GlobalSettings:  { Version: 1000
            	Properties70:  {
            		P: "UpAxis", "int", "Integer", "",1
            		P: "UpAxisSign", "int", "Integer", "",1
            		P: "FrontAxis", "int", "Integer", "",2
            		P: "FrontAxisSign", "int", "Integer", "",1
            		P: "CoordAxis", "int", "Integer", "",0
            		P: "CoordAxisSign", "int", "Integer", "",1
            		P: "UnitScaleFactor", "double", "Number", "",1
            	} }
            Objects:  {
            	Geometry: 10, "Geometry::GuGu_L", "Mesh" {
            		Vertices: *9 { a: 0,0,0,100,0,0,0,100,0 }
            		PolygonVertexIndex: *3 { a: 0,1,-3 }
            		GeometryVersion: 124 }
            	Model: 20, "Model::GuGu_L", "Mesh" { Version: 232
            		Properties70:  { P: "Lcl Translation", "Lcl Translation", "", "A",10,0,0 } }
            }
            Connections:  {
            	C: "OO",20,0
            	C: "OO",10,20
            }
            """);
        return path;
    }
}
