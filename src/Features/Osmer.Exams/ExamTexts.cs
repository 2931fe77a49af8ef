namespace Osmer.Exams;

/// <summary>Says the texts of the exercises in the user's language.</summary>
internal static class ExamTexts
{
    private const float ToastSeconds = 3;

    extension(ExamText text)
    {
        public string With(params object[] values) => string.Format(MultiLanguageSystem.Instance.GetTxtContent((int)text), values);

        public void Tell() => ViewerContext.Current.Neighbours.Ui.CreatToast(text.With(), ToastSeconds, ToastKind.Trouble);
    }
}
