using Newtonsoft.Json.Linq;

namespace Osmer.AugmentedReality;

/// <summary>Tells the host which view was recognised; a device that recognises pictures by itself reports them here.</summary>
public sealed class ARDataInfo : Component
{
    [Offered]
    public static void ReceiveMessages(string name) => Report(SceneManagement.instance.GetNounDBData(name));

    internal static void Report(veva_noun? view)
    {
        var data = new JObject { ["nounNo"] = view?.nounNo, ["nounName"] = view is null ? null : Osmer_DirFiles.ToSixteen(view.nounName) };
        EngineLog.Write(Json.TextOf(data));
        ARControll.Tell("PellamSuccess", data);
    }
}
