using System.IO.Compression;
using System.Numerics;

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
        Assert.Equal(-0.1f, part.Position.X, 4);
        var mesh = part.Mesh!;
        Assert.Equal(-1f, mesh.Positions.Min(point => point.X), 4);
        var (a, b, c) = (mesh.Positions[mesh.Indices[0]], mesh.Positions[mesh.Indices[1]], mesh.Positions[mesh.Indices[2]]);
        Assert.True(Vector3.Cross(b - a, c - a).Z > 0, "the face must look to the front");
    }

    [Fact]
    public async Task A_file_is_kept_while_somebody_uses_it_and_read_anew_after_a_failure()
    {
        var store = new PartSetStore();
        var path = Path.Combine(folder, "later.fbx");
        await Assert.ThrowsAnyAsync<Exception>(() => store.Load(path).Task);
        File.Move(WriteFbx(), path);
        var first = store.Load(path);
        var second = store.Load(path);
        var set = await first.Task;
        Assert.Same(set, await second.Task);
        first.Release();
        first.Release();
        Assert.Same(set, await store.Load(path).Task);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A triangle that looks to the front, 10 cm to the left, in centimetres.</summary>
    private string WriteFbx()
    {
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
