namespace Osmer.Acupuncture;

/// <summary>The root of the services that carry the broadcasts of the meridians to their bar and search; it opens their view.</summary>
public sealed class AcuService : BaseService
{
    private const string FirstView = "JM001";

    public AcuService()
    {
        SubList = [new AcuSearchService(), new OperateModelService(), new AcuMenuService(), new BrashService()];
        Messenger.Broadcast(MsgType.Operate_LoadView, FirstView);
    }

    [Offered]
    public static void GetAcuInfo(AcuDaoImpl.Acu acu) => osmer_log.error_log("acu.name===" + acu.name);

    public override void AddListener()
    {
    }

    public override void RemoveListener()
    {
    }

    public override void ServiceRemove()
    {
        SystemManager.DispatchGameHome();
        base.ServiceRemove();
        SubList!.Clear();
    }
}
