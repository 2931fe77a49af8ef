namespace Osmer.Content;

/// <summary>Shows the progress of a build in one line of the terminal; where the output is no terminal, a line for each quarter.</summary>
public sealed class ProgressBar(TextWriter output, bool terminal) : IProgress<BuildProgress>, IDisposable
{
    private const int Width = 30;

    private readonly Lock key = new();
    private int shown = -1;
    private bool ended;

    public void Report(BuildProgress value)
    {
        lock (key)
        {
            foreach (var warning in value.Warnings ?? []) Write($"{(terminal ? "\r\x1b[K" : "")}Warning: {warning}{Environment.NewLine}");
            var percent = (int)(value.Fraction * 100);
            var step = terminal ? percent : percent / 25;
            if (step <= shown || ended) return;
            if (shown < 0 && !terminal) Write("Building the content, which may take some minutes the first time." + Environment.NewLine);
            shown = step;
            if (terminal)
                Write($"\r\x1b[KBuilding the content {Bar(value.Fraction)} {percent,3} %  {value.Doing}");
            else if (step > 0)
                Write($"{percent} %{Environment.NewLine}");
        }
    }

    /// <summary>Ends the line; a build that had nothing to do leaves no trace.</summary>
    public void Dispose()
    {
        lock (key)
        {
            if (terminal && shown >= 0 && !ended) Write("\r\x1b[K");
            ended = true;
        }
    }

    private void Write(string text)
    {
        try
        {
            output.Write(text);
        }
        catch (IOException)
        {
            // The output goes to a full disk, or the terminal is gone; the content is built all the same.
        }
    }

    private static string Bar(double fraction)
    {
        var done = (int)(fraction * Width);
        return new string('━', done) + new string('─', Width - done);
    }
}
