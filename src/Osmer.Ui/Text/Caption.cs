namespace Osmer.Ui;

/// <summary>One line of text that is set once, for objects that draw many of them by themselves.</summary>
public sealed class Caption(string text, float size, bool serif = false, bool bold = false, int lines = 1)
{
    private const float Line = 1.2f;

    private readonly TextBlock block = TextBlock.Set(text, new TextFormat(serif, bold, size, Line, float.PositiveInfinity, lines, TextAlign.Start));

    public float Width => block.Width;

    public void Draw(Painter painter, float left, float middle, UiColour colour) => painter.Text(block, left, middle - block.Height / 2, colour);
}
