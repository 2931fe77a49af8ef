using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>What the save dialog has on the screen: its texts, fields, picture and categories.</summary>
internal sealed class MarkForm : IDisposable
{
    private const int UnsavedText = 3617;

    private readonly UiComponent root = UIManager.Ui.Packages.Create(MarkSaveDialog.Package, nameof(MarkSaveDialog));
    private readonly List<ClassifyItem> fyobjList = [];
    private readonly Photo photo;
    private Action? say;
    private bool isUnsaved;

    public MarkForm(Picture thumbnail, bool hasScene)
    {
        root.Stretch();

        // Above the pages of all scenes, which may come while it is open. Without a scene the tools are a panel.
        root.SortingOrder = 1;
        (hasScene ? UIManager.Ui.Pages : UIManager.Ui.Panels.Root).AddChild(root);
        root.Require<UiImage>("ThumbnailImage").Picture = photo = Photo.FromPicture(thumbnail);
        foreach (var field in new[] { Title, Note }) field.OnChanged.Add(() => field.IsWrong = false);
        Title.OnSubmit.Add(Note.RequestFocus);
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    public UiInput Title => root.Require<UiInput>("TitleInputField");
    public UiInput Note => root.Require<UiInput>("NoteInputField");
    public UiButton Save => root.Require<UiButton>("BtnSave");
    public UiButton Close => root.Require<UiButton>("btnClose");

    /// <summary>In the order in which they were chosen.</summary>
    public List<string> ClassifySelectedItems { get; } = [];
    public bool HasCategories => fyobjList.Count > 0;

    public bool IsShown { set => root.Visible = value; }

    /// <summary>A save is under way.</summary>
    public bool IsBusy
    {
        get => !Save.Enabled;
        set => Save.Enabled = Close.Enabled = !value;
    }

    /// <summary>Something is drawn with pens, which a mark can't hold.</summary>
    public bool HasStrokes { init => root.Require<UiText>("Strokes").Visible = value; }

    public void SetTexts(string heading, string titleTip, string noteTip, string categoryTip, string tip, string button)
    {
        foreach (var (name, text) in new[] { ("Text", heading), ("TitleTip", titleTip), ("NoteTip", noteTip), ("FiltrateTip", categoryTip), ("Tip", tip) })
            root.Require<UiText>(name).Text = text;
        Save.Title = button;
    }

    public void TakeLanguage()
    {
        say?.Invoke();
        if (isUnsaved) root.Require<UiText>("Tip").Text = Tell.Text(UnsavedText);
        foreach (var item in fyobjList) item.TakeLanguage();
    }

    /// <summary>What the dialog said that saving would do hasn't come true.</summary>
    public void SayUnsaved()
    {
        isUnsaved = true;
        TakeLanguage();
    }

    /// <summary>Has its texts said now and after each change of the language or the title.</summary>
    public void Follow(Action texts)
    {
        say = texts;
        Title.OnChanged.Add(() =>
        {
            isUnsaved = false;
            TakeLanguage();
        });
        TakeLanguage();
    }

    /// <summary>Chooses those that the mark came with, else the first.</summary>
    public void Offer(List<MarkerClassifyEntity> categories, string? labels)
    {
        if (root.IsDisposed || HasCategories || categories.Count == 0) return;
        fyobjList.AddRange(categories.Select(category => new ClassifyItem(root.Require<UiComponent>("classifyParent"), category, ClassifySelectedItems)));
        // They come a moment later: the fields must not move away from under a finger.
        var dialog = root.GetChildAt(root.ChildCount - 1);
        var top = dialog.Y;
        root.RequireController("Categories").SelectedIndex = 1;
        // It stays near the middle, for the window may yet be turned.
        dialog.Inset(Math.Clamp(top, 0, Math.Max(0, root.Height - dialog.Height)) - dialog.Y, 0);
        foreach (var name in string.IsNullOrWhiteSpace(labels) ? [categories[0].fyName] : labels.Split(','))
            fyobjList.Find(item => item.markerClassifyEntity.fyName == name)?.IsSelect = true;
    }

    public void Dispose()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        root.Dispose();
        photo.Dispose();
    }
}
