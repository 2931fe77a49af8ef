using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Lets the reader choose the size of texts about structures, and remembers it.</summary>
public sealed class FontChooseBtnCom : UiComponent
{
    private const string SettingKey = "infoFontSize";

    /// <summary>Which of the sizes it was, from the smallest: the stored title means nothing in the other language.</summary>
    private const string RankKey = "infoFontSizeRank";

    /// <summary>How large that is, in hundredths of the usual size: other panels are read before this one is made.</summary>
    private const string ScaleKey = "readingPercent";

    private const int SizeCount = 3;

    private UiList? SizeList;
    private UiText? title;

    /// <summary>Opens and closes the list; none where the list is always open.</summary>
    private UiButton? fontChooseItem;

    /// <summary>The size that was chosen last time.</summary>
    public int defaultSize { get; private set; }

    /// <summary>The title of the size that was chosen last.</summary>
    private static string sRecord
    {
        get => ViewerContext.Current.Settings.GetString(SettingKey);
        set => ViewerContext.Current.Settings.SetString(SettingKey, value);
    }

    private List<UiObject> BySize => SizeList is null ? [] : [.. SizeList.Children.OrderBy(SizeOf)];

    /// <summary>All that one reads at length gets the size that was chosen last time.</summary>
    public static void Restore(UiSystem ui) => ui.ReadingScale = ViewerContext.Current.Settings.GetInt(ScaleKey, 100) / 100f;

    public override void ConstructFromResource()
    {
        base.ConstructFromResource();
        SceneManagement.instance.getCurrentScene()?.ccManager.ChangeColor(this);
        var chooser = GetChild<UiComponent>("n0");
        fontChooseItem = chooser as UiButton;
        SizeList = chooser?.GetChild<UiList>("SelectButton");
        title = chooser?.GetChild<UiText>("title");
        if (SizeList is { ItemCount: SizeCount }) ChangeDefaultTitle();
        SizeList?.OnClickItem.Add(OnSelected);
        fontChooseItem?.OnChanged.Add(OnChooserChanged);
    }

    /// <summary>Shows the remembered size as the chosen one.</summary>
    public void ChangeDefaultTitle()
    {
        if (SizeList is null) return;
        SizeList.SelectedIndex = GetBtnIndexByTitle(sRecord);
        defaultSize = TakeSelected();
    }

    /// <summary>The button with the title; without one the size that was chosen in the other language, else the one that suits the layout.</summary>
    public int GetBtnIndexByTitle(string title)
    {
        for (var i = 0; i < SizeList?.ItemCount; i++)
            if (SizeList.GetChildAt(i) is UiButton button && button.Title == title) return i;
        if (BySize.ElementAtOrDefault(ViewerContext.Current.Settings.GetInt(RankKey, -1)) is { } chosen) return SizeList!.GetChildIndex(chosen);
        return UIManager.IsHorizontal ? 0 : 2;
    }

    public void OnSelected()
    {
        var size = TakeSelected();
        CloseChooseList();
        if (size <= 0) return;
        SceneManagement.instance.getCurrentScene()?.SendMessageInScene(
            FunctionID.All_Exclude_Myself, FunctionID.All_Exclude_Myself, SceneMessageCMD.ChangeInfoFontSize, size);
    }

    public void CloseChooseList()
    {
        if (fontChooseItem is not { Selected: true }) return;
        fontChooseItem.Selected = false;
        ShowList();
    }

    private void OnChooserChanged()
    {
        ShowList();
        if (fontChooseItem is { Selected: true })
            SceneManagement.instance.getCurrentScene()?.SendMessageInScene(FunctionID.All, FunctionID.ModelMessage, SceneMessageCMD.ClickFontBtn);
    }

    private void ShowList()
    {
        if (GetController("Open") is { } open) open.SelectedIndex = fontChooseItem is { Selected: true } ? 1 : 0;
    }

    /// <summary>Remembers the selected button; its name is the size.</summary>
    private int TakeSelected()
    {
        if (SizeList is not { SelectedIndex: >= 0 and var index } || SizeList.GetChildAt(index) is not UiButton button) return 0;
        sRecord = button.Title;
        ViewerContext.Current.Settings.SetInt(RankKey, BySize.IndexOf(button));
        if (title is not null) title.Text = button.Title;
        var size = SizeOf(button);
        var ui = UIManager.Ui;
        ViewerContext.Current.Settings.SetInt(ScaleKey, (int)MathF.Round(100 * size / ui.Theme.Type("body").Size(ui.IsPortrait)));
        Restore(ui);
        return size;
    }

    private static int SizeOf(UiObject button) => int.TryParse(button.Name, out var size) ? size : 0;
}
