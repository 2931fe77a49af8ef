/*
 * Stores a list of piece shapes in a binary file and builds them again from it. Write and Read,
 * and the two mesh methods below them, must keep the same order of fields, since nothing in the
 * file names them. The material isn't stored: Read has PieceShape.Stored look it up again, so a
 * piece takes the look that is configured when it is loaded.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Viewer.Models;

/// <summary>Keeps pieces of cut parts in a file of this device, exactly as they are.</summary>
public static class PieceFile
{
    /// <summary>
    /// It is the first thing in the file and must match exactly. Change it with the layout, or
    /// files in the old layout would be read as the new one.
    /// </summary>
    private const string Form = "Osmer pieces 1";

    /// <summary>Stands for the closing that the edge of a sheet doesn't have.</summary>
    private static readonly Mesh NoMesh = new([], []);

    /// <summary>Writes it whole or not at all.</summary>
    public static void Write(string path, IReadOnlyList<PieceShape> pieces) => SafeFile.Write(path, writer =>
    {
        writer.Write(Form);
        writer.Write(pieces.Count);
        foreach (var (name, solid, _) in pieces)
        {
            writer.Write(name);
            // -1 marks a part that is wholly cut away; 0 is a solid without faces, whose surface
            // still follows.
            writer.Write(solid is null ? -1 : solid.Faces.Count);
            if (solid is null) continue;
            Write(writer, solid.Surface);
            foreach (var face in solid.Faces)
            {
                // Each face takes exactly two meshes, so a missing closing is written as an empty
                // one, which Read turns back into null because it has no indices.
                Write(writer, face.Closing ?? NoMesh);
                Write(writer, face.Picture);
            }
        }
    }, mustLast: true);

    /// <exception cref="InvalidDataException">It is no such file, or damaged.</exception>
    public static List<PieceShape> Read(string path)
    {
        // Having the whole file in memory gives ReadArray a known length to check counts against.
        using var reader = new BinaryReader(new MemoryStream(OrdinaryFile.ReadAllBytes(path)));
        try
        {
            if (reader.ReadString() != Form) throw new InvalidDataException($"'{path}' holds no pieces.");
            var materials = new BoneQuova(new CuttingConfig());
            var pieces = new List<PieceShape>();
            for (var rest = reader.ReadInt32(); rest > 0; rest--)
            {
                var (name, faceCount) = (reader.ReadString(), reader.ReadInt32());
                if (faceCount < 0)
                {
                    pieces.Add(PieceShape.Nothing(name));
                    continue;
                }
                var (surface, faces) = (ReadMesh(reader), new List<CutFace>());
                // Arguments are evaluated from left to right, so the closing is read before the
                // picture, as it was written.
                for (var i = 0; i < faceCount; i++) faces.Add(new CutFace(ReadMesh(reader) is { Indices.Length: > 0 } closing ? closing : null, ReadMesh(reader)));
                pieces.Add(PieceShape.Stored(name, surface, faces, materials));
            }
            return pieces;
        }
        catch (Exception error) when (error is EndOfStreamException or ArgumentException or FormatException)
        {
            throw new InvalidDataException($"The pieces in '{path}' are damaged: {error.Message}", error);
        }
    }

    private static void Write(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        Write(writer, mesh.Positions);
        Write<int>(writer, [.. mesh.Indices]);
        Write<Vector3>(writer, [.. mesh.Normals]);
        Write<Vector2>(writer, mesh.TextureCoordinates?.ToArray());
        Write(writer, mesh.Colours);
    }

    private static Mesh ReadMesh(BinaryReader reader)
    {
        var name = reader.ReadString();
        return new Mesh(
            ReadArray<Vector3>(reader) ?? [], ReadArray<int>(reader) ?? [], ReadArray<Vector3>(reader), ReadArray<Vector2>(reader), ReadArray<uint>(reader), name);
    }

    private static void Write<T>(BinaryWriter writer, T[]? values) where T : unmanaged
    {
        // The length counts elements, not bytes, and -1 keeps a null array apart from an empty
        // one. Two Vector3 give the number 2 and then 24 bytes, as they lie in memory; null gives
        // -1 and no bytes.
        writer.Write(values?.Length ?? -1);
        writer.Write(MemoryMarshal.AsBytes<T>(values));
    }

    private static T[]? ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        var count = reader.ReadInt32();
        if (count < 0) return null;
        var stream = reader.BaseStream;
        // Checked before the array is made, so that a damaged count can't claim a huge amount of
        // memory. Dividing avoids the overflow that count times size could have: with 100 bytes
        // left, at most 8 Vector3 of 12 bytes pass.
        if (count > (stream.Length - stream.Position) / Marshal.SizeOf<T>()) throw new EndOfStreamException("It ends too early.");
        var values = new T[count];
        stream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
