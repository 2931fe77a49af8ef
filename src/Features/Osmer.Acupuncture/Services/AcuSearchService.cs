namespace Osmer.Acupuncture;

/// <summary>Opens the search for meridians and points when the toolbar asks for a search.</summary>
public sealed class AcuSearchService : BaseService
{
    public AcuSearchService()
    {
        ServiceName = nameof(AcuSearchService);
        AddListener();
        osmer_log.error_log("穴位搜索服务初始化成功");
    }

    public static void openAcuSearch() => JLSearchControler.Instance.ShowJlSearchPanel();

    public override void AddListener() => Messenger.AddListener(MsgType.openSearch, openAcuSearch, ServiceName);

    public override void RemoveListener()
    {
        Messenger.RemoveModuleMsg(ServiceName);
        osmer_log.osmer_write_log($"搜索服务移除了{needMsgList.MsgCount()} 个消息");
    }
}
