namespace Osmer.Core;

/// <summary>Gives the timer service its turn in every frame.</summary>
internal sealed class TickDriver : Component
{
    protected override void OnUpdate() => Tick.RunFrame();

    protected override void OnLateUpdate() => Tick.RunLateFrame();
}
