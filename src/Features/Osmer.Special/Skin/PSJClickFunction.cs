namespace Osmer.Special;

/// <summary>Hands each finger that comes down to the view of the skin's areas.</summary>
public sealed class PSJClickFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    private readonly PSJModelView? _mv = mv as PSJModelView;

    /// <summary>Before the masks have been read a touch would pick nothing.</summary>
    public override bool TellsTitle => true;

    public override void Init()
    {
    }

    public override void WaitForUIInstanceAndDataLoad() => GetScene().SceneRoot.World.Routines.Start(GetScene().SceneRoot, TellTitle());

    public override void EventRegister(bool enable, bool changeActive)
    {
        if (_mv is null) return;
        var (name, fingers) = ("PSJOnclick" + IndexNo, EventController.Instance.onefingerDownEventQueue);
        if (enable) fingers.addController(name, _mv.PSJOnclick, WINDOWS_MODE.IN_MODEL_WIN);
        else fingers.removeController(name, _mv.PSJOnclick);
    }

    private IEnumerator<Step?> TellTitle()
    {
        yield return Step.Until(() => !AreaPictures.Current.IsBusy);
        GetScene().OwesTitle = false;
        SceneManagement.instance.SendEndTitleMsg();
    }
}
