namespace Osmer.Viewer.Ui;

/// <summary>Lies on the template of the paint history, and tells the paint boards while a list made from it lives.</summary>
public sealed class DropDownClick : Component
{
    private bool isTold;

    /// <summary>The rows of the history that are there now.</summary>
    public static List<IHisMapItem> hisMapItems => ViewerContext.Current.Shared<List<IHisMapItem>>();

    private static IPaintBoards Boards => ViewerContext.Current.Neighbours.PaintBoards;

    protected override void OnFirstFrame()
    {
        if (Entity.Name != UIDropdown.PlainListName) return;
        isTold = true;
        Boards.IsOpenHistory(true);
        hisMapItems.AddRange(Entity.Find("Viewport/Content")?.GetAllInChildren<IHisMapItem>() ?? []);
    }

    protected override void OnDestroyed()
    {
        if (!isTold) return;
        hisMapItems.RemoveAll(item => item is Component { IsDestroyed: true });
        Boards.IsOpenHistory(false);
    }
}
