namespace Osmer.Engine;

/// <summary>The clipboard of a world without a window.</summary>
internal sealed class MemoryClipboard : IClipboard
{
    public string Text { get; set; } = "";

    /// <summary>It can only hold the file's path.</summary>
    public bool SetPicture(string file)
    {
        Text = file;
        return true;
    }
}
