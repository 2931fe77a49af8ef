namespace Osmer.Module;

/// <summary>One game as the host sends it: a level and its questions.</summary>
public sealed class GameDataJson
{
    /// <summary>In the order in which they are played.</summary>
    public List<question> questions = [];

    public challengeTollgate? challengeTollgate;
}
