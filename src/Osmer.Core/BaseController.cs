namespace Osmer.Core;

/// <summary>The base of controllers that take a turn in every frame between <see cref="Enter"/> and <see cref="Exit"/>.</summary>
public abstract class BaseController
{
    [Offered]
    public virtual void OnStart()
    {
    }

    public virtual void OnUpdate()
    {
    }

    public virtual void OnLateUpdate()
    {
    }

    public virtual void Enter()
    {
        SystemManager.Instance.OnUpdate += OnUpdate;
        SystemManager.Instance.OnLateUpdate += OnLateUpdate;
    }

    public virtual void Exit()
    {
        SystemManager.Instance.OnUpdate -= OnUpdate;
        SystemManager.Instance.OnLateUpdate -= OnLateUpdate;
    }

    [Offered]
    public virtual void Init(string appId, string type)
    {
    }

    public virtual string GetPanelName() => throw new NotImplementedException($"{GetType().Name} has no panel.");

    public abstract string GetSceneType();

    public virtual void ShowPanel() => SetCustomThemConfig(true);

    public virtual void HidePanel() => SetCustomThemConfig(false);

    /// <summary>Puts the controller's own colours on, or the common ones back.</summary>
    public virtual void SetCustomThemConfig(bool active)
    {
    }
}
