using System.Text;

namespace Osmer.Web;

/// <summary>Cuts whole JSON objects out of a stream of bytes, however it was divided on its way.</summary>
/// <param name="takesOtherText">Text between the objects is handed on too; otherwise it ends the stream.</param>
internal sealed class JsonObjects(bool takesOtherText)
{
    private const int MostBytes = 1 << 20;

    private readonly List<byte> pending = [];
    private int depth;
    private bool isInText, isEscaped;

    /// <summary>Takes the next bytes and tells the messages that they complete.</summary>
    /// <exception cref="InvalidDataException">The sender doesn't speak as a page does.</exception>
    public List<string> Take(ReadOnlySpan<byte> bytes)
    {
        var whole = new List<string>();
        foreach (var next in bytes)
        {
            if (depth == 0 && next != '{')
            {
                if (takesOtherText) pending.Add(next);
                else if (" \t\r\n"u8.IndexOf(next) < 0) throw new InvalidDataException("it sent something else than a JSON object");
                continue;
            }

            if (depth == 0) Flush(whole);
            pending.Add(next);
            Follow(next);
            if (depth == 0) Flush(whole);
            else if (pending.Count >= MostBytes) throw new InvalidDataException("it sent 1 MB without a whole JSON object");
        }

        if (depth == 0) Flush(whole);
        return whole;
    }

    private void Follow(byte next)
    {
        if (isEscaped) isEscaped = false;
        else if (next == '"') isInText = !isInText;
        else if (isInText) isEscaped = next == '\\';
        else if (next == '{') depth++;
        else if (next == '}') depth--;
    }

    private void Flush(List<string> whole)
    {
        if (pending.Count > 0) whole.Add(Encoding.UTF8.GetString([.. pending]));
        pending.Clear();
    }
}
