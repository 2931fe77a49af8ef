using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>One bookmark of the panel: its picture restores it, its name renames it.</summary>
internal sealed class BookMarkUIElement : IDisposable
{
    private readonly UiComponent card;
    private readonly Photo? photo;
    private readonly bool is_fix;
    private readonly UiInput nameText;
    private readonly Action takeTypedName;

    public BookMarkUIElement(UiComponent parent, veva_bookmark bookmark, BookMarkUIManager panel)
    {
        card = parent.Ui!.Packages.Create(BookMarkUIManager.Package, nameof(BookMarkUIElement));
        parent.AddChild(card);
        (Number, is_fix) = (bookmark.id, bookmark.type == "0");
        (var thisBtn, var renameBtn, nameText) = (card.Require<UiButton>("thisBtn"), card.Require<UiButton>("renameBtn"), card.Require<UiInput>("nameText"));
        thisBtn.Require<UiImage>("rawimage").Picture = photo = LoadPicture(bookmark);
        thisBtn.Require<UiObject>("Pre_image").Visible = is_fix;
        renameBtn.Require<UiObject>("WriteIcon").Visible = renameBtn.Touchable = !is_fix;
        renameBtn.Title = nameText.Text = bookmark.name;

        thisBtn.OnClick.Add(() => panel.ReadBookMark(bookmark));
        renameBtn.OnClick.Add(() => panel.OpenInputInReact(bookmark));
        nameText.OnSubmit.Add(panel.TakeTypedNames);
        card.Require<UiButton>("delete").OnClick.Add(() => panel.Delete(bookmark));

        // The field may show less than the whole name.
        var shown = nameText.Text;
        takeTypedName = () =>
        {
            if (string.IsNullOrWhiteSpace(nameText.Text)) nameText.Text = shown;
            else if (nameText.Text != shown) panel.ChangeName(bookmark, nameText.Text);
        };
    }

    public string Number { get; }

    /// <summary>What stands in the field, before it counts as a name.</summary>
    public string TypedName
    {
        get => nameText.Text;
        set => nameText.Text = value;
    }

    /// <summary>While bookmarks are edited, a tap restores none and the name can be typed in place.</summary>
    public void OpenDeleteUI(bool isopen)
    {
        if (is_fix) return;
        card.RequireController("Mode").SelectedIndex = isopen ? 1 : 0;
        card.Require<UiButton>("thisBtn").Touchable = !isopen;
    }

    /// <summary>A field that was emptied shows the name again.</summary>
    public void TakeTypedName() => takeTypedName();

    public void Dispose() => photo?.Dispose();

    private static Photo? LoadPicture(veva_bookmark bookmark)
    {
        try
        {
            return Photo.FromPicture(Picture.Decode(bookmark.type == "1"
                ? Convert.FromBase64String(bookmark.icon)
                : OrdinaryFile.ReadAllBytes($"{PublicData.instance!.filePath}fix_bookmark_img/{Path.GetFileName(bookmark.id)}.jpg")));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }
}
