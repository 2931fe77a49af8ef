using System.Globalization;
using System.Linq.Expressions;

namespace Osmer.Core.Util;

/// <summary>Texts, lists and files as the viewer hands them on.</summary>
public static partial class Osmer_DirFiles
{
    /// <summary>The hex-coded form of a text for the host; nothing and the empty text stay as they are.</summary>
    public static string? ToSixteen(string? input) => string.IsNullOrEmpty(input) ? input : HexText.Encode(input);

    [Offered]
    public static string ListToStr(IEnumerable<int> list, char separator) =>
        ListToStr(list.Select(number => number.ToString(CultureInfo.InvariantCulture)), separator);

    /// <summary>Joins the texts; empty ones at the front leave no separator behind.</summary>
    [Offered]
    public static string ListToStr(IEnumerable<string> list, char separator) =>
        string.Concat(list.Select(item => separator + item)).TrimStart(separator);

    [Offered]
    public static List<string> StrToList(string text, char separator) => [.. text.Split(separator)];

    [Offered]
    public static List<int> StrToIntList(string text, char separator) =>
        [.. text.Split(separator).Select(part => int.Parse(part, CultureInfo.InvariantCulture))];

    /// <summary>The name of the member that the expression designates.</summary>
    [Offered]
    public static string GetVarName<T>(Expression<Func<T>> member) =>
        (member.Body as MemberExpression)?.Member.Name ?? throw new ArgumentException("The expression names no member.", nameof(member));
}
