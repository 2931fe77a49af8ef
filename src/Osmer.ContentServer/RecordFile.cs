using System.Text;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>A file of records that several servers may share: whoever changes it begins with what the others have written.</summary>
/// <param name="isUsable">Tells whether a record can be kept; the others are set aside.</param>
/// <param name="damaged">Hears where the file lies that had such records.</param>
/// <param name="mostBytes">A longer file is neither read nor written.</param>
internal sealed class RecordFile(string path, Func<JObject, bool> isUsable, Action<string> damaged, long mostBytes = RecordFile.UsualMostBytes)
{
    /// <summary>To read more would take all memory, and then nothing could be saved any more.</summary>
    public const long UsualMostBytes = 512 << 20;

    private readonly Lock turn = new();

    public List<JObject> All()
    {
        var (records, isAll) = Read();
        try
        {
            if (!isAll) Rewrite(_ => false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // On a full disk it stays as it is.
        }

        return records;
    }

    /// <summary>Changes what is stored at this moment, while no other server does. A damaged file is kept beside the mended one.</summary>
    /// <param name="change">Tells whether there is anything to write.</param>
    /// <exception cref="FullListException">With the change the file would be too long.</exception>
    public bool Rewrite(Func<List<JObject>, bool> change)
    {
        lock (turn)
        {
            using var others = FileTurn.Take(path);
            var (records, isAll) = Read();
            var isChanged = change(records);
            var aside = isAll ? null : Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{(number == 1 ? "" : number)}").First(place => !File.Exists(place));
            if (isChanged || aside is not null) Write(records, aside);
            if (aside is not null) damaged(aside);
            return isChanged;
        }
    }

    private (List<JObject> Records, bool IsAll) Read()
    {
        string text;
        lock (turn)
        {
            InTheWay.SetAside(path);
            if (!File.Exists(path)) return ([], true);
            // Another server may put a new file in its place meanwhile.
            using var reader = new StreamReader(OrdinaryFile.OpenShared(path));
            if (reader.BaseStream.Length > mostBytes) return ([], false);
            text = reader.ReadToEnd();
        }

        var (records, isAll) = new RecordList(text).Read();
        return records.RemoveAll(record => !isUsable(record)) > 0 ? (records, false) : (records, isAll);
    }

    private void Write(List<JObject> records, string? aside)
    {
        var text = Encoding.UTF8.GetBytes(new JArray(records).ToString());
        if (text.Length > mostBytes) throw new FullListException(path);
        using var file = new FileBeside(path);
        file.Stream.Write(text);
        file.Replace(aside: aside);
    }
}
