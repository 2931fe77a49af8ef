using System.Globalization;
using Osmer.Module;

namespace Osmer.Challenge;

/// <summary>What the game says, in the user's language.</summary>
public static class ChallengeWords
{
    private static bool IsEnglish => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;

    /// <summary>What a picked part is called; with its side where that can make an answer wrong.</summary>
    public static string NameOf(string part, string modelType)
    {
        if (modelType != challengeTollgate.Models)
            return new ResBzjgDaoImpl().queryVevaBzjgsByPzk(part, modelType) is [var row, ..] ? (IsEnglish ? row.sm_en_name : row.sm_ch_name) : part;
        if (SubmodelDefined.GetInstance().GetDefByName(part) is not { } known) return part;
        var name = (IsEnglish ? known.sm_en_name : known.sm_ch_name) ?? part;
        return part switch
        {
            [.., '_', 'L'] => ChallengeText.OnTheLeft.With(name),
            [.., '_', 'R'] => ChallengeText.OnTheRight.With(name),
            _ => name,
        };
    }

    internal static string With(this ChallengeText text, params object?[] values) =>
        string.Format(CultureInfo.InvariantCulture, MultiLanguageSystem.Instance.GetTxtContent((int)text), values);
}
