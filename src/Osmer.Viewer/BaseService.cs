namespace Osmer.Viewer;

/// <summary>Something that listens to the <see cref="Messenger"/> under a name, and is removed together with the services below it.</summary>
public abstract class BaseService
{
    public List<BaseService>? SubList { get; protected set; }

    /// <summary>The key under which its listeners are registered.</summary>
    public string ServiceName { get; protected set; } = "";

    public MsgList needMsgList { get; } = new();

    [Offered]
    public virtual void InitSubService()
    {
    }

    public abstract void AddListener();

    public abstract void RemoveListener();

    public virtual void ServiceRemove()
    {
        RemoveListener();
        SubList?.ForEach(service => service.ServiceRemove());
    }

    /// <summary>Room for the types of messages that a service hears, and for their handlers.</summary>
    public sealed class MsgList
    {
        public List<MsgType> RemoveMsgListNotParam { get; } = [];

        public List<MsgType> RemoveMsgList1Param { get; } = [];

        public List<Action> CallbackNotParam { get; } = [];

        public List<Delegate> Callback1Param { get; } = [];

        public int MsgCount() => RemoveMsgListNotParam.Count + RemoveMsgList1Param.Count;
    }
}
