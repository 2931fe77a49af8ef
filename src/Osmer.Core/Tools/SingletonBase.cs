namespace Osmer.Core.Tools;

/// <summary>The base of a class of which each run of the viewer has one object.</summary>
public abstract class SingletonBase<T> where T : SingletonBase<T>, new()
{
    private bool isBegun;

    public static T Instance
    {
        get
        {
            var only = ViewerContext.Current.Shared<T>();
            if (only.isBegun) return only;
            only.isBegun = true;
            only.Init();
            return only;
        }
    }

    /// <summary>Runs once, at the first use.</summary>
    public virtual void Init()
    {
    }
}
