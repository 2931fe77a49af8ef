using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>One button of the bar; what it is, the number of its classification says, for its label changes with the language.</summary>
public sealed class KWTMMenuItem
{
    public const string Introduction = "190", InnerCourse = "193", Section = "199", SuppliedMuscles = "208", TrappingMuscles = "302";

    internal KWTMMenuItem(IGrouping<string, RowMap> group, Action<KWTMMenuItem> callback)
    {
        data = group;
        Button = MakeButton("Item" + Kind, group.Key, Row.Text("res_fy_icon_url"));
        Button.SelectedIcon = Row.Text("select_icon_url");
        CallBack = callback;
        Button.OnClick.Add(clickMenu);
    }

    public IGrouping<string, RowMap> data { get; private set; }

    public RowMap Row => data.First();

    public string Kind => Row.Text("res_fy_id");

    /// <summary>It is a switch of its own; of the others only one is chosen at a time.</summary>
    public bool IsSwitch => Kind is InnerCourse or SuppliedMuscles or TrappingMuscles;

    public bool isChoosed
    {
        get => Button.Selected;
        set => Button.Selected = value;
    }

    internal UiButton Button { get; }

    private Action<KWTMMenuItem> CallBack { get; }

    public void clickMenu()
    {
        isChoosed = !isChoosed;
        CallBack(this);
    }

    /// <summary>Takes its own group of a menu that was read again, and stays as it is chosen.</summary>
    internal void TakeTexts(BarMenu menu)
    {
        data = menu.Groups.FirstOrDefault(group => group.First().Text("res_fy_id") == Kind) ?? data;
        Button.Title = data.Key;
    }

    internal static UiButton MakeButton(string name, string label, string icon)
    {
        var button = UIManager.Ui.Packages.Create<UiButton>(KWTMBottomBar.Package, "MenuItem");
        (button.Name, button.Title, button.Icon) = (name, label, icon);
        return button;
    }
}
