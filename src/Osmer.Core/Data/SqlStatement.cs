using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Osmer.Core.Data;

/// <summary>
/// A statement with its values. Written as an interpolated text, $"select * from veva_noun where nounNo = {number}",
/// whose values are bound and never become part of the text; <see cref="Sql"/> writes names and lists.
/// </summary>
[InterpolatedStringHandler]
public sealed class SqlStatement(int literalLength = 0, int formattedCount = 0)
{
    private readonly StringBuilder text = new(literalLength + 4 * formattedCount);
    private readonly List<string> values = new(formattedCount);

    public string Text => text.ToString();

    /// <summary>The bound values, for $1, $2 and so on.</summary>
    public IReadOnlyList<string> Values => values;

    public void AppendLiteral(string literal) => text.Append(literal);

    /// <summary>Binds a value as text; nothing is the empty text.</summary>
    public void AppendFormatted(object? value)
    {
        values.Add(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
        text.Append('$').Append(values.Count);
    }

    /// <summary>Binds a list, for "in" and "values".</summary>
    public void AppendFormatted(IEnumerable<string?> list)
    {
        text.Append('(');
        AppendFormatted(Sql.Values(list));
        text.Append(')');
    }

    public void AppendFormatted(SqlValues list)
    {
        var separator = "";
        foreach (var value in list.Values)
        {
            text.Append(separator);
            AppendFormatted((object?)value);
            separator = ", ";
        }
    }

    public void AppendFormatted(SqlNames names) => text.Append(names.Text);

    public void AppendFormatted(SqlPairs pairs)
    {
        var separator = "";
        foreach (var (column, value) in pairs.Pairs)
        {
            text.Append(separator).Append(Sql.Name(column).Text).Append(" = ");
            AppendFormatted((object?)value);
            separator = pairs.Separator;
        }
    }

    public override string ToString() => Text;

    /// <summary>The same statement without the backslashes of its text; values keep theirs.</summary>
    internal SqlStatement WithoutBackslashes()
    {
        text.Replace("\\", "");
        return this;
    }
}
