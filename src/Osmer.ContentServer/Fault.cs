namespace Osmer.ContentServer;

/// <summary>Something that can go wrong with a real server.</summary>
public enum Fault
{
    /// <summary>Answers after three seconds.</summary>
    Slow,

    /// <summary>Breaks off in the middle of the reply.</summary>
    CutOff,

    /// <summary>Says 404.</summary>
    Missing,

    /// <summary>Sends a page that tells of an error, as if it were the thing asked for.</summary>
    WrongType,

    /// <summary>Takes the request and never answers.</summary>
    Silent,

    /// <summary>Sends the reply in small pieces, over four seconds.</summary>
    Trickle,
}
