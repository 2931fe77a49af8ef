using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Osmer.Engine;

/// <summary>Finds out which way is up in an FBX file, which the model tool doesn't tell.</summary>
internal static class FbxAxes
{
    /// <summary>Turns the axes that the file names into x to the side, y up and z to the front.</summary>
    public static Matrix4x4 Read(ReadOnlySpan<byte> file)
    {
        var axes = new Matrix4x4 { M44 = 1 };
        string[] names = ["CoordAxis", "UpAxis", "FrontAxis"];
        for (var ours = 0; ours < names.Length; ours++)
            axes[Math.Clamp(Find(file, names[ours]) ?? ours, 0, 2), ours] = Find(file, names[ours] + "Sign") < 0 ? -1 : 1;
        return axes.GetDeterminant() == 0 ? Matrix4x4.Identity : axes;
    }

    private static int? Find(ReadOnlySpan<byte> file, string name) => FindText(file, name) ?? FindBinary(file, name);

    /// <summary>In files of text a setting is a line whose last value is the number.</summary>
    private static int? FindText(ReadOnlySpan<byte> file, string name)
    {
        var start = file.IndexOf(Encoding.ASCII.GetBytes($"\"{name}\""));
        if (start < 0) return null;
        var line = file[start..];
        if (line.IndexOfAny((byte)'\r', (byte)'\n') is >= 0 and var end) line = line[..end];
        return int.TryParse(Encoding.ASCII.GetString(line[(line.LastIndexOf((byte)',') + 1)..]), out var number) ? number : null;
    }

    /// <summary>In binary files it is a row of texts, each with its length before it, and then the number.</summary>
    private static int? FindBinary(ReadOnlySpan<byte> file, string name)
    {
        byte[] wanted = [(byte)'S', (byte)name.Length, 0, 0, 0, .. Encoding.ASCII.GetBytes(name)];
        var start = file.IndexOf(wanted);
        if (start < 0) return null;
        var rest = file[(start + wanted.Length)..];
        while (rest.Length >= 5 && rest[0] == 'S')
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(rest[1..]);
            if (length > rest.Length - 5) return null;
            rest = rest[(5 + (int)length)..];
        }

        return rest.Length >= 5 && rest[0] == 'I' ? BinaryPrimitives.ReadInt32LittleEndian(rest[1..]) : null;
    }
}
