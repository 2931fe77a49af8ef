namespace Osmer.Core.Tools;

/// <summary>The base of a component of which there is one, and which isn't made anew once the program is ending.</summary>
public abstract class Singleton<T> : QuovaSingletonBase<T> where T : Singleton<T>, new()
{
    public static new T? Instance => Kept.Value is { IsDestroyed: true, _applicationIsQuitting: true } ? null : QuovaSingletonBase<T>.Instance;

    private bool _applicationIsQuitting { get; set; }

    public void OnDestory() => _applicationIsQuitting = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        World.Quitting += OnDestory;
    }

    protected override void OnDestroyed() => World.Quitting -= OnDestory;
}
