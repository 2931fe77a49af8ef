namespace Osmer.Engine;

/// <summary>A camera that films the room, or what plays one.</summary>
public interface ICameraSource : IDisposable
{
    /// <summary>Its pictures pass whether they are read or not.</summary>
    bool IsLive { get; }

    /// <summary>Waits for the next picture.</summary>
    /// <param name="into">An earlier picture that may be written over.</param>
    /// <exception cref="IOException">No more pictures come.</exception>
    Picture Read(Picture? into);
}
