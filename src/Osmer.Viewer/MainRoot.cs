using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Viewer;

/// <summary>Says which edition this is, and keeps what the main menu of the desktop edition left to do.</summary>
public sealed class MainRoot : Component
{
    public static MainRoot? Instance => ViewerContext.Current.SceneSingleton<MainRoot>();

    public MainConfig mainConfig => ViewerContext.Current.WebPort is null ? MainConfig.Null : MainConfig.WebInterface;

    /// <summary>Finds what the content relates to a structure.</summary>
    public ResRelationDao RelationDao { get; } = new ResRelationDaoImpl();

    public string CurrentAppId { get; set; } = "";

    public Action? BackFirstAction { get; private set; }

    public Action? CancelAction { get; private set; }

    [Offered]
    public void SetFirstPageAction(Action? action) => BackFirstAction = action;

    [Offered]
    public void SetCancelFirstPageAction(Action? action) => CancelAction = action;

    /// <summary>Writes info lines whatever the print-log setting says.</summary>
    [Offered]
    public void StartInitPCMainroot() => osmer_log.SetFixPrint = true;

    /// <summary>The rows of all tabs of a structure, a group for each tab.</summary>
    [Offered]
    public IReadOnlyList<IGrouping<string, RowMap>> PC_QueryData(string model_name) => RelationDao.QueryRelationBySmName(model_name);

    [Offered]
    public void OpenSearch()
    {
        EngineLog.Write("打开搜索");
        VexaMessageManager.Instance?.SendMessageToRn("openVexaSearch");
        ViewerContext.Current.Neighbours.Search.OpenScene("SearchScene", "All", 0.3f);
    }

    /// <summary>Takes away every logo that can be seen.</summary>
    [Offered]
    public void DestroyLogo()
    {
        while (FindActive(World.Roots, "Logo") is { } logo)
        {
            logo.SetActive(false);
            if (logo.Get<PanelImage>() is { } image) image.Colour = Colour.Clear;
        }
    }

    /// <summary>The main menu's way home; this edition has none and asks nothing.</summary>
    [Offered]
    public void ShowBackHomePanel(Action? confirm = null, Action? cancel = null)
    {
    }

    [Offered]
    public void ShowMainView()
    {
    }

    private static Entity? FindActive(IEnumerable<Entity> entities, string name)
    {
        foreach (var entity in entities.Where(entity => entity.ActiveSelf))
        {
            if (entity.Name == name) return entity;
            if (FindActive(entity.Children, name) is { } found) return found;
        }
        return null;
    }
}
