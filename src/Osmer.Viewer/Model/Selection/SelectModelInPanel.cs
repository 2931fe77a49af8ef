namespace Osmer.Viewer.Models;

/// <summary>Shows the parts alone whose names were typed into a field.</summary>
public sealed class SelectModelInPanel : Component
{
    private const int EmptyText = 1900;
    private const float ToastTime = 0.8f;

    private string inputText = "";

    public void OnInputEditEnd(string text) => inputText = text;

    public void Confirm()
    {
        if (inputText.Length == 0)
        {
            ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(EmptyText), ToastTime);
            return;
        }

        if (ModelControll.instance is not { } registry) return;
        registry.SelectModels(inputText.Split(','));
        registry.HideOthers();
        registry.ResetHideOther();
        registry.ISO();
    }
}
