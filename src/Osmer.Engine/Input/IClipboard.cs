namespace Osmer.Engine;

/// <summary>Where what was copied lies until it is pasted.</summary>
public interface IClipboard
{
    string Text { get; set; }

    /// <summary>Offers a PNG file both as a picture and as a file; false when the system refuses.</summary>
    bool SetPicture(string file);
}
