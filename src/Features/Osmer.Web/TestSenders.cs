/*
 * Builds fixed sample commands as JSON and hands each to SendMessageToWeb of the interface they
 * extend. The two that show parts go through SendGroups, which wraps the groups in one message and
 * logs it before sending; the others send directly.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Web;

/// <summary>Commands as a page would send them, for a developer who has none at hand.</summary>
public static class TestSenders
{
    extension(MessageToWebInterface web)
    {
        // Names the first group of SendPart, so that one has to be sent before for the name to
        // match.
        public void RemoveSimpleModel() => web.SendMessageToWeb(new JObject { ["command"] = WebCommand.R_SIMPLE_INFO, ["partName"] = "part_name_1" });

        public void RemoveAll() => web.SendMessageToWeb(new JObject { ["command"] = WebCommand.R_ALL_INFO });

        public void SendPart() =>
            SendGroups(web, Group("part_name_1", "KuanGu_R", "KuanGu_L"), Group("part_name_2", "XiaHeGu", "ShangHeGu_R", "ShangHeGu_L", "QuanGu_R", "QuanGu_L", "DieGu"));

        public void SendPart2() =>
            SendGroups(web, Group("part_name_3", "XiongGu"), Group("part_name_4", "SanJiaoJi_L"), Group("part_name_5", "GuZhiJi_R"));

        public void SendLayer() => web.SendMessageToWeb(new JObject { ["command"] = WebCommand.SET_SYSTEM_LAYER, ["photoname"] = "骨连结", ["photoShow"] = "2" });

        // The digits go as text, since a number would lose the leading 0.
        public void SendLayers() => web.SendMessageToWeb(new JObject { ["command"] = WebCommand.SET_SYSTEM_LAYERS, ["photoShow"] = "021111000" });
    }

    /// <summary>
    /// Each part name becomes an element of its own in the array, even when there is only one.
    /// </summary>
    private static JObject Group(string name, params string[] parts) => new() { ["partName"] = name, ["modelName"] = new JArray(parts) };

    private static void SendGroups(MessageToWebInterface web, params JObject[] groups)
    {
        var message = new JObject { ["command"] = WebCommand.SHOW_PART, ["partList"] = new JArray(groups) };
        osmer_log.osmer_write_log($"partname :{message}");
        web.SendMessageToWeb(message);
    }
}
