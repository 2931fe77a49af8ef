namespace Osmer.Core;

/// <summary>The start component: creating it runs the whole start, and its object becomes the root of all panels.</summary>
public sealed class LoginSence : Component
{
    private static ViewerContext Context => ViewerContext.Current;

    protected override void OnCreated()
    {
        if (CheckIsPad())
        {
            DeviceScreen.Current.Set(ScreenOrientation.LandscapeLeft, turnsBetweenLandscapes: true);
            EngineLog.Write("安卓平板");
        }
        else
        {
            DeviceScreen.Current.Set(ScreenOrientation.Portrait, turnsBetweenLandscapes: false);
            EngineLog.Write("安卓手机");
        }

        GlobalLogic.launch.OnInvokeComplete -= InitConfig;
        GlobalLogic.launch.OnInvokeComplete += InitConfig;
        SystemManager.SetRootUI(Entity);
        GlobalLogic.launch.Invoke(SystemManager.GlobalEntita ?? new Entity(World, "GobleGameObj"));
    }

    protected override void OnDestroyed() => Context.Neighbours.Ui.Clear();

    /// <summary>Asks the host whether the device is a tablet; no answer means a phone.</summary>
    private static bool CheckIsPad()
    {
        try
        {
            var answer = Context.Host.isPad();
            EngineLog.Write("接收到的参数---" + answer);
            return bool.Parse(answer ?? "");
        }
        catch (Exception error)
        {
            EngineLog.Write(error.Message);
            return false;
        }
    }

    private void InitConfig()
    {
        GlobalLogic.initConfig.OnInitComplete -= InitSystem;
        GlobalLogic.initConfig.OnInitComplete += InitSystem;
        GlobalLogic.initConfig.Invoke();
    }

    private void InitSystem() => GlobalLogic.initSystem.Invoke(Entity);
}
