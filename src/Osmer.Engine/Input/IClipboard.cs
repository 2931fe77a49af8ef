namespace Osmer.Engine;

/// <summary>Where copied text lies until it is pasted.</summary>
public interface IClipboard
{
    string Text { get; set; }
}
