using System.Text.RegularExpressions;

namespace Osmer.Core.Util;

/// <summary>Tells the two of a pair apart where people read their names; what is stored or sent keeps the plain name.</summary>
public static partial class SideNames
{
    /// <summary>"股骨（左）" or "Femur (left)" for the model "GuGu_L". A name that tells its side already stays.</summary>
    public static string WithSide(string name, string modelName)
    {
        if (name.Length == 0 || SideInModel().Match(modelName) is not { Success: true } side || SideInName().IsMatch(name)) return name;
        var isLeft = side.Groups[1].Value == "L";
        if (HasChinese(name)) return name + (isLeft ? "（左）" : "（右）");
        return name + (isLeft ? " (left)" : " (right)");
    }

    /// <summary>Whether a model, or a group of them, belongs to one side of the body.</summary>
    public static bool IsOneSided(string modelName) => SideOf(modelName).Length > 0;

    /// <summary>"L" or "R", or nothing for what lies in the middle.</summary>
    public static string SideOf(string modelName) => SideInModel().Match(modelName).Groups[1].Value;

    /// <summary>Whether two models are the left and the right one of a pair.</summary>
    public static bool ArePair(string model, string other) => model != other && SideInModel().Replace(model, "$2") == SideInModel().Replace(other, "$2");

    public static bool HasChinese(string text) => text.AsSpan().ContainsAnyInRange('\u3400', '\u9FFF');

    [GeneratedRegex("_([LR])(_|$)")]
    private static partial Regex SideInModel();

    [GeneratedRegex(@"[左右]|\b(left|right)\b", RegexOptions.IgnoreCase)]
    private static partial Regex SideInName();
}
