/*
 * Registers one listener for each row of Forwarded and hands every such broadcast to the current
 * ListeningBar as a VexaMessage. Adding a broadcast takes only a new row, provided that its
 * HasData is right.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Passes broadcasts on to the bar of the views without a scene, which knows each by the name of its message to the host.</summary>
public sealed class AcuMenuService : BaseService
{
    /// <summary>
    /// HasData picks the kind of listener, so it must agree with how the message is broadcast: with
    /// a JObject or with nothing. Name is what the bar receives and may differ from the type, as
    /// "consoleSelectLineName" does for CancelSelectLine.
    /// </summary>
    private static readonly (MsgType Type, string Name, bool HasData)[] Forwarded =
    [
        (MsgType.EmptyJM, "EmptyJM", false),
        (MsgType.model, "model", true),
        (MsgType.selectLineName, "selectLineName", true),
        (MsgType.CancelSelectLine, "consoleSelectLineName", false),
        (MsgType.jiegou, "jiegou", true),
        (MsgType.nerve, "nerve", true),
        (MsgType.kaya, "kaya", true),
        (MsgType.BackSJ, "backSJ", false),
        (MsgType.backKY, "backKY", false),
        (MsgType.reset, "reset", false),
        (MsgType.backKWTM, "backKWTM", false),
        (MsgType.cancleNeiBu, "cancleNeiBu", false),
        (MsgType.ClickBlank, "ClickBlank", false),
        (MsgType.blank, "blank", false),
        (MsgType.acu, "acu", true),
    ];

    public AcuMenuService()
    {
        // Must precede AddListener, which registers under this name; RemoveListener removes by it.
        ServiceName = nameof(AcuMenuService);
        AddListener();
        osmer_log.error_log("穴位菜单服务-初始化成功");
    }

    public override void AddListener()
    {
        foreach (var (type, name, hasData) in Forwarded)
        {
            // Name is a fresh variable in each round, so each listener keeps its own.
            if (hasData) Messenger.AddListener<JObject>(type, data => Forward(name, data), ServiceName);
            else Messenger.AddListener(type, () => Forward(name, null), ServiceName);
        }
    }

    public override void RemoveListener()
    {
        Messenger.RemoveModuleMsg(ServiceName);
        osmer_log.osmer_write_log($"穴位菜单服务移除了{needMsgList.MsgCount()} 个消息");
    }

    private static void Forward(string name, JObject? data) => ListeningBar.Current.getVexaMsg(new VexaMessage(name, data));
}
