/*
 * Passes the text of each Operate_LoadView broadcast to ViewSwitch unchanged, from construction
 * until RemoveListener.
 */
namespace Osmer.Acupuncture;

/// <summary>Opens the view whose number is broadcast.</summary>
public sealed class OperateModelService : BaseService
{
    public OperateModelService()
    {
        // Set before AddListener, since the listener is registered, and later removed, under this
        // name.
        ServiceName = nameof(OperateModelService);
        AddListener();
        osmer_log.error_log("模型管理服务--初始化成功");
    }

    public static void LoadView(string appId)
    {
        osmer_log.error_log("加载视图=" + appId);
        ViewSwitch.Current.changeSubmodel(appId);
    }

    public override void AddListener() => Messenger.AddListener<string>(MsgType.Operate_LoadView, LoadView, ServiceName);

    public override void RemoveListener() => Messenger.RemoveModuleMsg(ServiceName);
}
