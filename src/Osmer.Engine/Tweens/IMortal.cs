namespace Osmer.Engine;

/// <summary>Something that can be gone although it is still held; what moves it stops then.</summary>
public interface IMortal
{
    bool IsGone { get; }
}
