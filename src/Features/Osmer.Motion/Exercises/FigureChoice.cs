namespace Osmer.Motion;

/// <summary>Who does an exercise, by the command that shows that figure.</summary>
public sealed record FigureChoice(SceneMessageCMD Figure);
