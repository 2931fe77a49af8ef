using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>What all pages of the exercises share: one component of their package that fills the screen, and its way back.</summary>
public abstract class ExamPage(BaseOsmerScene scene, FunctionID fid, bool defaultEventActive) : BaseSceneFunction(scene, fid, defaultEventActive)
{
    private const string PackageName = "Exercises";

    private UIGcomponentAgent? currentGcomponent;

    protected static ExamDefined Store => ExamDefined.GetInstance();

    protected UiComponent Panel => currentGcomponent!.TargetPanel;

    /// <summary>The name of the component, without the letter of its layout.</summary>
    protected abstract string Component { get; }

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        currentGcomponent = CreateGcomponentAgent(PackageName, Component + (isHorizontal ? "_H" : "_V"), true);
        Panel.Require<UiButton>("Back").OnClick.Set(Back);
        MultiLanguageSystem.Instance.AddUpdateListener(OnLanguageSet);
    }

    public override void UiDispose() => MultiLanguageSystem.Instance.RemoveUpdateListener(OnLanguageSet);

    public override void EventRegister(bool enable, bool changeActive)
    {
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) currentGcomponent?.Show();
        else currentGcomponent?.Hide();
    }

    /// <summary>Says anew what the page has put together in code.</summary>
    protected abstract void TakeLanguage();

    protected void SetPage(string controller, bool isOn) => Panel.RequireController(controller).SelectedIndex = isOn ? 1 : 0;

    private void OnLanguageSet()
    {
        if (IsLargeUiInstanceAfter() && !Scene.IsLeaving) TakeLanguage();
    }

    private void Back() => SendMessageInScene(FunctionID.ExitSceneFunction, SceneMessageCMD.ExitCurrentState);
}
