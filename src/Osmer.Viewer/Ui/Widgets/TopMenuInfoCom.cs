using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The bar at the top of a page that names a structure or an animation and tells something about it.</summary>
public sealed class TopMenuInfoCom : UiComponent
{
    internal const string Package = "CommonPackage";

    internal const string ItemAddress = "ui://si6ae6trwlcfb";

    private const string ItemName = "TopMenuInfo";

    private UiController? typeChange;

    public UiText? titleInfo { get; private set; }

    public UiText? messageInfo { get; private set; }

    public static TopMenuInfoCom? GetOneInstance() => UIManager.Ui.Packages.Create(Package, ItemName) as TopMenuInfoCom;

    public override void ConstructFromResource()
    {
        base.ConstructFromResource();
        titleInfo = GetChild<UiText>("title");
        messageInfo = GetChild<UiText>("BGTitle");
        typeChange = GetController("TypeChange");
    }

    public void SetTypeChange(TopInfoType type)
    {
        if (typeChange is not null) typeChange.SelectedIndex = (int)type;
    }

    [Offered]
    public TopInfoType GetTypeChange() => (TopInfoType)(typeChange?.SelectedIndex ?? 0);

    public void RefrashTitle(string key) => RefrashUI(key, TopInfoType.simple);

    /// <summary>Shows a message; an empty one only keeps its room.</summary>
    public void RefrashInfo(string key)
    {
        messageInfo?.Parent?.Visible = key.Length > 0;
        if (messageInfo is not null) messageInfo.Text = key;
        SetTypeChange(titleInfo is { Text.Length: > 0 } ? TopInfoType.all : TopInfoType.bg);
    }

    /// <summary>Switches the layout and fills its one text; with both texts on show they stay as they are.</summary>
    public void RefrashUI(string key, TopInfoType type)
    {
        SetTypeChange(type);
        if (type == TopInfoType.simple && titleInfo is not null) titleInfo.Text = key;
        if (type == TopInfoType.bg && messageInfo is not null) messageInfo.Text = key;
    }

    /// <summary>Puts the bar into the middle of the upper edge.</summary>
    public void RefrashPosition()
    {
        Position = new((UIManager.Ui.Pages.Width - Width) * 0.5f, 0);
        osmer_log.osmer_write_log($"TopMenuInfo position {Position}");
    }

    /// <summary>Keeps the bar's top edge with the middle of another object.</summary>
    [Offered]
    public void RelationChange(UiObject target) => AddRelation(target, RelationKind.Middle);
}
