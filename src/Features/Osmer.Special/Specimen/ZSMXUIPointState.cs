namespace Osmer.Special;

/// <summary>Whether a mark is wanted on the screen; one behind the specimen is hidden all the same.</summary>
public enum ZSMXUIPointState
{
    Display,
    Hide,
    ISO,
}
