namespace Osmer.Acupuncture;

/// <summary>The pens' place among the services; no broadcast concerns them.</summary>
public sealed class BrashService : BaseService
{
    public BrashService() => osmer_log.error_log("教学服务--初始化成功");

    public override void AddListener()
    {
    }

    public override void RemoveListener()
    {
    }
}
