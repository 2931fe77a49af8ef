/*
 * Edits the name and description of one label through two input fields. Show copies the label's
 * texts into them, and a save checks both before writing them back together, while cancelling only
 * hides the dialog. The label is held just while the dialog is open and is null otherwise.
 */
using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>The dialog for the name and the description of one label.</summary>
internal sealed class ContentEditUi
{
    private const int NoDescriptionText = 3703;

    private readonly UiComponent root;
    private readonly UiInput title;
    private readonly UiInput description;
    private MarkLabelItem? label;

    public ContentEditUi(UiComponent root)
    {
        this.root = root;
        (title, description) = (root.Require<UiInput>("TitleInputField"), root.Require<UiInput>("DescriptionInputField"));
        foreach (var field in new[] { title, description }) field.OnChanged.Add(() => field.IsWrong = false);
        title.OnSubmit.Add(ClickSave);
        root.Require<UiButton>("BtnSave").OnClick.Add(ClickSave);
        root.Require<UiButton>("BtnCancel").OnClick.Add(Hide);
        root.Say(TakeLanguage);
    }

    public void Show(MarkLabelItem edited)
    {
        (label, title.Text, description.Text) = (edited, edited.LabelName, edited.LabelDescription);
        // A refusal that ended in cancelling would otherwise still mark the fields for the next
        // label.
        title.IsWrong = description.IsWrong = false;
        root.Visible = true;
        title.RequestFocus();
        title.SelectAll();
    }

    private static void Refuse(UiInput field, int text)
    {
        field.IsWrong = true;
        field.RequestFocus();
        Tell.Trouble(text);
    }

    private void TakeLanguage()
    {
        // Starts from the fields and not from the label, so what has been typed but not saved is
        // kept as input. With the dialog closed there is no label, and nothing to do.
        if (label is not null) (title.Text, description.Text) = new PartWords(title.Text, description.Text).InOwnLanguage(label.smName);
    }

    private void Hide() => (root.Visible, label) = (false, null);

    private void ClickSave()
    {
        if (label is null) return;
        if (string.IsNullOrWhiteSpace(title.Text))
        {
            Refuse(title, MarkSaveDialog.NoTitleText);
        }
        else if (string.IsNullOrWhiteSpace(description.Text))
        {
            Refuse(description, NoDescriptionText);
        }
        else if (MarkTitle.IsTooLong(title.Text) && title.Text != label.LabelName)
        {
            // An overlong name that the label already had may stay, so its description can still
            // be edited.
            Refuse(title, MarkSaveDialog.LongTitleText);
        }
        else
        {
            (label.LabelName, label.LabelDescription) = (title.Text, description.Text);
            Hide();
        }
    }
}
