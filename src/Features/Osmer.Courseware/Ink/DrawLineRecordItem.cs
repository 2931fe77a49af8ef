namespace Osmer.Courseware;

/// <summary>One point of a recorded stroke, or the erasing of all strokes.</summary>
/// <param name="t">The page's time.</param>
/// <param name="pos">"(x,y)" in pixels from the bottom left; none for an erasing.</param>
/// <param name="nl">It draws a plain line.</param>
/// <param name="pl">It draws a glowing trail.</param>
/// <param name="isnew">It begins a stroke.</param>
public sealed record DrawLineRecordItem(float t, string? pos, bool nl, bool pl, bool isnew, bool isClear = false);
