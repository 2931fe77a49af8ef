namespace Osmer.AugmentedReality;

/// <summary>Writes into the log which card the camera has found, and when it has lost it. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class MultipleTargetsExpandController : Component
{
    private string? seen;

    public static void OnImageRecognized(string target) => EngineLog.Write(target);

    public static void OnImageLost(string target) => EngineLog.Write("目标丢失");

    protected override void OnUpdate()
    {
        var card = RoomCamera.Current.Seen?.Card;
        if (card == seen) return;
        if (seen is not null) OnImageLost(seen);
        if (card is not null) OnImageRecognized(card);
        seen = card;
    }
}
