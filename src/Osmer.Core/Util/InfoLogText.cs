using System.Runtime.CompilerServices;

namespace Osmer.Core.Util;

/// <summary>The text of an info or warning line, put together only while such lines are written.</summary>
[InterpolatedStringHandler]
public ref struct InfoLogText
{
    private DefaultInterpolatedStringHandler text;

    public InfoLogText(int literalLength, int formattedCount, out bool isWanted)
    {
        IsWanted = isWanted = osmer_log.PrintsInfo;
        text = isWanted ? new DefaultInterpolatedStringHandler(literalLength, formattedCount) : default;
    }

    internal bool IsWanted { get; }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);

    public override string ToString() => text.ToStringAndClear();
}
