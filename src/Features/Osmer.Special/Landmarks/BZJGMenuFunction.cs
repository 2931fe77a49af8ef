using Osmer.Ui;

namespace Osmer.Special;

/// <summary>Tells what was picked among areas: in one line, or in the list of all that lie on one structure.</summary>
public class BZJGMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int Order = 30;

    private readonly List<BZJGXT> BZJGXTList = (mv as BzjgXtModelView)?.GetSingleMenuList() ?? [];
    private string PackageName = "";
    private bool isHorizontal;
    private UIGcomponentAgent CurrentGcomponent = null!;
    private UiList BZJGXTUIList = null!;
    private UiText simpleText = null!;

    /// <summary>The numbers are the pages of the panel.</summary>
    public enum MessageMode { simple, multi }

    public MessageMode currentMessageMode { get; init; } = MessageMode.multi;

    private bool IsSimple => currentMessageMode == MessageMode.simple;

    /// <summary>The colour code of the entry on which the scene was opened.</summary>
    private string currentChooseRgb => GetPreScenePara("chooseBZJGData") as string ?? "";

    public override void Init() => PackageName = "firstPage";

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "JGList_H", false, UIDisplayArea.Left, Order, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "JGList", false, UIDisplayArea.Bottom, Order, AnchorPoint.Null);
    }

    public override void UiInstanceAfter()
    {
        var panel = CurrentGcomponent.TargetPanel;
        (simpleText, BZJGXTUIList) = (panel.Require<UiText>(nameof(simpleText)), panel.Require<UiList>("list"));
        panel.GetController(nameof(MessageMode))!.SelectedIndex = (int)currentMessageMode;
        CurrentGcomponent.BindButton(IsSimple ? "close" : "closeList", BackBtnAction);
        BZJGXTUIList.RemoveChildrenToPool();
        if (IsSimple) return;
        var heading = panel.Require<UiText>("heading");
        heading.Say(() => heading.Text = Heading());
        foreach (var entry in BZJGXTList) AddItem(entry);
        UiDisplay(true);
        ChooseBZJGList(currentChooseRgb);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd, para)
        {
            case (SceneMessageCMD.BzJgSelect, VevaBzjg row):
                Show(row.id, row.sm_ch_name, row.description, $"{row.r},{row.g},{row.b}");
                break;
            case (SceneMessageCMD.BzJgSelect, veva_bzjg row):
                Show($"{row.id}", row.sm_ch_name, row.description, $"{row.r},{row.g},{row.b}");
                break;
            case (SceneMessageCMD.CancelSelect, _):
                if (IsSimple) UiDisplay(false);
                else BZJGXTUIList.ClearSelection();
                break;
            case (SceneMessageCMD.Reset, _):
                if (!IsSimple) ChooseBZJGList(currentChooseRgb);
                else if (isHorizontal) UiDisplay(false);
                break;
        }
    }

    /// <summary>Clicks the entry of a colour code, as the user would.</summary>
    public void ChooseBZJGList(string rgb)
    {
        var index = BZJGXTList.FindIndex(entry => CodeOf(entry) == rgb);
        if (index < 0) return;
        ((UiButton)BZJGXTUIList.GetChildAt(index)).Click();
        BZJGXTUIList.SelectedIndex = index;
        BZJGXTUIList.ScrollToItem(index);
    }

    /// <summary>Marks an entry that was chosen at another time.</summary>
    internal void Mark(string rgb) => BZJGXTUIList.SelectedIndex = BZJGXTList.FindIndex(entry => CodeOf(entry) == rgb);

    /// <summary>Turns the panel to its other page, which stays as it was filled. It is for scenes that want the line beside the list.</summary>
    [Offered]
    public void SetMessageMode(MessageMode mode) => CurrentGcomponent.TargetPanel.GetController(nameof(MessageMode))!.SelectedIndex = (int)mode;

    [Offered]
    public void ShowSimpleMessage(string des)
    {
        simpleText.Say(() => simpleText.Text = des);
        UiDisplay(true);
    }

    /// <summary>The list closes with its scene, by the same way as the back button: where no view lies below, the host has to offer the next one.</summary>
    public void BackBtnAction()
    {
        if (!IsSimple)
        {
            SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
            return;
        }

        UiDisplay(false);
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.CancelSelect);
    }

    private static string CodeOf(BZJGXT entry) => $"{entry.r},{entry.g},{entry.b}";

    /// <summary>What an area is called and described as in the present language.</summary>
    private static (string Name, string Description) WordsOf(string id, string name, string description) =>
        DBUtils._DBInstance().ExecuteQuery($"select sm_ch_name, description from veva_bzjg where id = {id}").FirstOrDefault() is { } row
            ? (row["sm_ch_name"], row["description"])
            : (name, description);

    private void Show(string id, string name, string description, string rgb)
    {
        if (!IsSimple)
        {
            ChooseBZJGList(rgb);
            return;
        }

        simpleText.Say(() =>
        {
            var (title, text) = WordsOf(id, name, description);
            simpleText.Text = $"[b][accent]{title}[-][/b]{(SideNames.HasChinese(title) ? "：" : ": ")}{text}";
        });
        UiDisplay(true);
    }

    /// <summary>The name of the structure; of the hip bone's three parts that of the whole.</summary>
    private string Heading()
    {
        if (BZJGXTList is not [var first, ..] || SubmodelDefined.GetInstance().GetDefByName(first.sm_name) is not { } part) return "";
        var whole = part.parent.Length > 0 ? VevaSubmodeParentDefined.GetInstance(true).GetDefByName(part.parent)?.ParentChName : null;
        return SideNames.WithSide(whole ?? part.sm_ch_name, first.sm_name);
    }

    private void AddItem(BZJGXT entry)
    {
        var item = (UiButton)BZJGXTUIList.AddItemFromPool();
        (item.Name, item.Data, item.Icon) = (entry.id, entry, entry.img_url);
        item.Say(() => (item.Title, item.Require<UiText>("text").Text) = WordsOf(entry.id, entry.sm_ch_name, entry.description));
        item.OnClick.Set(() => SendMessageInModelView(ModelView.Id, SceneMessageCMD.BzjgSelectByUi, entry));
    }
}
