using System.Runtime.CompilerServices;

namespace Osmer.Core.Tools;

/// <summary>The base of a component of which there is one; it is made when it is first asked for, and again after it is gone.</summary>
public abstract class QuovaSingletonBase<T> : Component where T : QuovaSingletonBase<T>, new()
{
    public static T Instance => Kept.Value.IsGone() ? new Entity(ViewerContext.Current.World, typeof(T).FullName!).AddComponent<T>() : Kept.Value!;

    protected static StrongBox<T?> Kept => ViewerContext.Current.Shared<StrongBox<T?>>();

    protected override void OnCreated()
    {
        if (Kept.Value.IsGone()) Kept.Value = (T)this;
        else EngineLog.Error("存在多个Quova单例 : " + Kept.Value!.GetType().Name);
    }
}
