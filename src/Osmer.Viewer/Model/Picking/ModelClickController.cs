using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Hears the taps on the base scene.</summary>
public sealed class ModelClickController : Component, IModelClicks
{
    public static ModelClickController? instance => ViewerContext.Current.SceneSingleton<ModelClickController>();

    /// <summary>Lets taps through to everybody who waits for them, or to nobody.</summary>
    public void SetClickActive(bool active)
    {
        osmer_log.osmer_write_log($"旧框架里模型是否可以点击-----{active}");
        if (active) EventController.Instance.oneClickEventQueue.Play();
        else EventController.Instance.oneClickEventQueue.Pause();
    }

    public void modelSelect(Vector3 position)
    {
        if (findClickModel(position) is null) ClickBlank();
    }

    /// <summary>The part under a point of the screen; markers and menus that stand in the world take care of their taps themselves.</summary>
    public Entity? findClickModel(Vector3 position) =>
        PartPicker.Find(Camera.Main(World), position) is { Tag: not ("RightMenu" or "kaya" or "kayachild") } hit ? hit : null;

    protected override void OnCreated() => TouchController.instance.Clicks = this;

    /// <summary>A tap beside the body ends the selection, and the host may put its own pages away.</summary>
    private static void ClickBlank()
    {
        if (ModelControll.instance is { is_multi_Mode: false } registry) registry.CancleSelect();
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.ClickBlank, "");
    }
}
