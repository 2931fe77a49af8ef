namespace Osmer.Viewer.Models;

/// <summary>Tells of taps on its object in the base scene, also where that is a marker which is never picked.</summary>
public sealed class ModelClickEvent : Component
{
    public static event Action<Entity> OnPointerEvent
    {
        add => ViewerContext.Current.Shared<Listeners>().All += value;
        remove => ViewerContext.Current.Shared<Listeners>().All -= value;
    }

    internal void OnPointerClick()
    {
        osmer_log.osmer_write_log(Entity.Name);
        Guard.Raise(ViewerContext.Current.Shared<Listeners>().All, Entity, "a tap on a marker");
    }

    private sealed class Listeners
    {
        public Action<Entity>? All;
    }
}
