using System.Numerics;

namespace Osmer.Special;

/// <summary>How a module takes all taps on the body for itself in a view without a scene.</summary>
internal static class OwnTaps
{
    public static void Switch(string name, Action<Vector3> handler, bool isOn) => OwnGestures.Switch(EventController.Instance.oneClickEventQueue, name, handler, isOn);

    /// <summary>What a tap meets; the background counts as nothing, for it lies behind everything.</summary>
    public static Entity? Find(Vector3 position) => PartPicker.Find(Camera.Main(ViewerContext.Current.World), position);
}
