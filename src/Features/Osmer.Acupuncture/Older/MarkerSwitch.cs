using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>One set of markers in a view without a scene; the host hears of a picked one by a message and under a key.</summary>
internal sealed class MarkerSwitch(string message, string key)
{
    private ModelBtoHigh? picked;

    public bool IsOn { get; private set; }

    /// <summary>The name of the picked one.</summary>
    public string? Picked => picked?.Entity.Name;

    public void Switch(Entity[] markers)
    {
        IsOn = !IsOn;
        picked?.BecomeNormal();
        picked = null;
        foreach (var marker in markers) marker.SetActive(IsOn);
    }

    public void Pick(Entity marker)
    {
        picked?.BecomeNormal();
        BarHost.Send(message, new JObject { [key] = Osmer_DirFiles.ToSixteen(Json.Write(marker.Name)) });
        (picked = marker.Get<ModelBtoHigh>())?.BecomeHight();
    }
}
