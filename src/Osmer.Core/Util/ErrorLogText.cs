/*
 * Serves as an interpolated string handler: the compiler calls the constructor first, and when it
 * sets isWanted to false, skips the Append calls, so the values in the text aren't even evaluated.
 */
using System.Runtime.CompilerServices;

namespace Osmer.Core.Util;

/// <summary>The text of an error line, put together only while such lines are written.</summary>
[InterpolatedStringHandler]
public ref struct ErrorLogText
{
    private DefaultInterpolatedStringHandler text;

    public ErrorLogText(int literalLength, int formattedCount, out bool isWanted)
    {
        IsWanted = isWanted = osmer_log.PrintsErrors;
        text = isWanted ? new DefaultInterpolatedStringHandler(literalLength, formattedCount) : default;
    }

    internal bool IsWanted { get; }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);

    /// <summary>
    /// Empties the buffer as it reads, so the text can be taken only once.
    /// </summary>
    public override string ToString() => text.ToStringAndClear();
}
