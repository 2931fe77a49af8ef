/*
 * Stores a version text in a small binary file and reads it back. Writer and reader share one
 * fixed layout, so a change to the order or width of the fields must be made in both. File errors
 * don't reach the caller: saving returns false, reading returns null.
 */
using System.Text;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    private const byte HeaderRecord = 0;
    private const byte TextRecord = 6;
    private const byte EndRecord = 11;

    /// <summary>Writes a version as the object stream of one text, the form that earlier viewers read.</summary>
    public static bool save_version_to_file(string path, string version)
    {
        try
        {
            using var stream = new MemoryStream();
            // Disposing the writer flushes it and closes the stream; ToArray still works on a
            // closed MemoryStream.
            using (var writer = new BinaryWriter(stream, Encoding.UTF8))
            {
                writer.Write(HeaderRecord);
                foreach (var part in (int[])[1, -1, 1, 0]) writer.Write(part);
                writer.Write(TextRecord);
                writer.Write(1);
                writer.Write(version);
                writer.Write(EndRecord);
            }

            SafeFile.Write(path, stream.ToArray());
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            osmer_log.osmer_write_log(error.Message);
            osmer_log.osmer_write_log(error.StackTrace);
            return false;
        }
    }

    /// <summary>The stored version, or nothing when the file is missing or holds none.</summary>
    [Offered]
    public static string? read_version_from_file(string path)
    {
        try
        {
            using var reader = new BinaryReader(OrdinaryFile.OpenRead(path), Encoding.UTF8);
            // Skips the header byte and the four ints unchecked. A file that ends too early makes
            // ReadByte throw EndOfStreamException, an IOException, and so gives null.
            reader.ReadBytes(1 + 4 * sizeof(int));
            if (reader.ReadByte() != TextRecord) return null;
            reader.ReadInt32();
            // The text carries its own length in front, so the closing record needn't be read.
            return reader.ReadString();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }
}
