using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>A component on a scene's page, as the function that made it handles it.</summary>
public sealed partial class UIGcomponentAgent
{
    private readonly List<UiObject> allGBtnList = [];

    public UIGcomponentAgent(UiComponent view, SceneUIManager uiManager, BaseFunction fun, bool active, UIDisplayArea area)
    {
        TargetPanel = view;
        UImanager = uiManager;
        Function = fun;
        Active = active;
        Area = area;
        view.Visible = false;
        UniversalPanel = new SceneComponent(this);
    }

    public UiComponent TargetPanel { get; }

    public SceneUIManager UImanager { get; }

    public BaseFunction Function { get; }

    public UIDisplayArea Area { get; }

    /// <summary>Wanted on the screen.</summary>
    public bool Active { get; private set; }

    public UniversalUIComponent UniversalPanel { get; }

    public ChangeColorManager ccManager { get; } = new();

    /// <summary>The layout that is in use now; the component may have been made for the other one.</summary>
    public bool IsHorizontal => UIManager.IsHorizontal;

    public void Enable() => TargetPanel.Enabled = true;

    /// <summary>Shows the component in its area, above what is there.</summary>
    public void Show()
    {
        Active = true;
        UImanager.Show(this, null);
    }

    /// <summary>Hides the component; what it covered in its area comes back.</summary>
    public void Hide()
    {
        Active = false;
        UImanager.Hide(this);
    }

    /// <summary>Puts the component above the pages of all scenes, or takes it off the screen.</summary>
    public void Display(bool visible)
    {
        if (visible) UIManager.Ui.Pages.AddChild(TargetPanel);
        else TargetPanel.RemoveFromParent();
    }

    [Offered]
    public void Display(UiObject gObject, bool b) => (gObject.Touchable, gObject.Visible) = (b, b);

    [Offered]
    public void DisableAndFade(UiObject gObject, bool b)
    {
        gObject.Enabled = b;
        FadeAndNoDisable(gObject, b);
    }

    public void FadeAndNoDisable(UiObject gObject, bool b) => gObject.Alpha = b ? 1f : UiObject.DisabledAlpha;

    [Offered]
    public void DisableNoFade(UiObject gObject, bool b) => gObject.Touchable = b;

    public void ChangeColor() => ccManager.ChangeColor(TargetPanel);

    public void SetButtonColor(UiComponent gComponent, ButtonSate state) => ccManager.SetButtonColor(gComponent, state);

    /// <summary>Every object that was given an event.</summary>
    [Offered]
    public IReadOnlyList<UiObject> GetAllEventBtn() => allGBtnList;

    public List<UiObject> GetAllEventBtnWithOutSome(IReadOnlyCollection<UiObject> filter) => [.. allGBtnList.Where(node => !filter.Contains(node))];

    public void Dispose() => TargetPanel.Dispose();

    internal void SetShown(bool shown)
    {
        Active = shown;
        TargetPanel.Visible = shown;
    }
}
