namespace Osmer.Core;

/// <summary>Passes the engine's frame, pause and quit on to the system manager.</summary>
internal sealed class SystemManagerDriver : Component
{
    protected override void OnCreated()
    {
        World.PauseChanged += SystemManager.Instance.DispatchGamePause;
        World.Quitting += SystemManager.Instance.DispatchGameQuit;
    }

    protected override void OnDestroyed() => DBUtils._DBInstance().CloseAllDB();

    protected override void OnUpdate() => SystemManager.Instance.DispatchUpdate();

    protected override void OnLateUpdate() => SystemManager.Instance.DispatchLateupdate();
}
