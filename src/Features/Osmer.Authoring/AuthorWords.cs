/*
 * Looks a text up by its enum number and fills its placeholders in the invariant culture, so
 * numbers are written alike in each language; Toast shows finished text briefly.
 */
using System.Globalization;

namespace Osmer.Authoring;

/// <summary>Says the tools' texts in the user's language.</summary>
public static class AuthorWords
{
    private const float ToastSeconds = 0.8f;

    public static string With(this AuthorText text, params object[] values) =>
        string.Format(CultureInfo.InvariantCulture, MultiLanguageSystem.Instance.GetTxtContent((int)text), values);

    public static void Toast(string text, ToastKind kind = ToastKind.Note) => ViewerContext.Current.Neighbours.Ui.CreatToast(text, ToastSeconds, kind);
}
