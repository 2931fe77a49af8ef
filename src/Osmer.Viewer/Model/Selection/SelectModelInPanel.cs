/*
 * Keeps the text of the last finished edit until Confirm splits it into names and has the scene's
 * ModelControll act on them.
 */
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>Shows the parts alone whose names were typed into a field.</summary>
public sealed class SelectModelInPanel : Component
{
    private const int EmptyText = 1900;
    private const int UnknownText = 1901;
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
        // Blanks stay in the names: "a, b" gives "a" and " b".
        var names = inputText.Split(',');
        // One known name is enough to go on; the unknown ones are then passed along without a
        // message.
        if (!names.Any(registry.currentModelData.ContainsKey))
        {
            Tell.Trouble(UnknownText);
            return;
        }

        registry.SelectModels(names);
        registry.HideOthers();
        registry.ResetHideOther();
        registry.ISO();
    }
}
