/*
 * Gives the player's panel typed access to its widgets, so that callers set handlers, texts and
 * visibility without searching the entity tree. OnCreated looks up the lasting widgets and
 * attaches components to the role buttons; the handler setters and the role arrays depend on it
 * having run. Texts and rarer buttons are looked up by name at each call, and most lookups pass
 * over a widget that isn't there. While enabled, the panel hides itself on
 * SystemManager.OnHomeBack.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The widgets of a player's panel, found by their names; a panel leaves out those that it has no use for.</summary>
public sealed class CanvasAnimEntity : Component
{
    /// <summary>
    /// An upper limit: further children of the node get no role button, and a panel with fewer
    /// gives a shorter array.
    /// </summary>
    private const int RoleCount = 3;

    private PanelButton? play;
    private PanelButton? pause;
    /// <summary>
    /// Null until SetAnimSliderHandler has run; slider changes before that have no effect.
    /// </summary>
    private Action? dragged;

    /// <summary>Holds the slider and its buttons.</summary>
    public Entity? BottomUI { get; private set; }

    /// <summary>Prime movers, synergists, antagonists.</summary>
    public JRAnimBtnElement[] jrAnimBtnElements { get; private set; } = [];

    /// <summary>Lengthening, shortening, stabilising.</summary>
    public ThemeInitSprite[] YogaAnimBtnElements { get; private set; } = [];

    public ThemeInitSprite[] kfAnimBtnElements { get; private set; } = [];

    /// <summary>
    /// Filled by OnCreated and used without a null check, so unlike play and pause the slider has
    /// to exist in the panel.
    /// </summary>
    public PanelSlider animslider { get; private set; } = null!;

    /// <summary>
    /// Searched for at each read and null where the panel has no such button, so callers ask with a
    /// null check.
    /// </summary>
    public PanelButton? BackBtn => Find<PanelButton>(nameof(BackBtn));

    public void SetUiState(bool isShow) => Entity.SetActive(isShow);

    public void Hide() => SetUiState(false);

    public void SetAnimSliderHandler(Action pointDownHandler, Action pointUpHandler, Action draghandler)
    {
        animslider.OnPointerDown.Set(pointDownHandler);
        animslider.OnPointerUp.Set(pointUpHandler);
        // Replaces the former handler. The slider's own listener was added once in OnCreated and
        // calls whatever stands here.
        dragged = draghandler;
    }

    public void SetPlayPauseHandler(Action playHandler, Action pauseHandler)
    {
        play?.OnClick.Set(playHandler);
        pause?.OnClick.Set(pauseHandler);
    }

    /// <summary>Offers "play", or else "pause".</summary>
    public void SetPlayOrPause(bool isPlay)
    {
        play?.Entity.SetActive(isPlay);
        pause?.Entity.SetActive(!isPlay);
    }

    /// <summary>
    /// Takes finished texts and writes them as they are; the overload with two arguments puts its
    /// values through MotionText first and leaves the moving number alone.
    /// </summary>
    public void SetRangeText(string guanjie, string Range, string DynamicUnit, string DynamicNum)
    {
        Write("textGuanjie", guanjie);
        Write("textRange", Range);
        SetRangeTextDynamic(DynamicUnit, DynamicNum);
    }

    public void SetRangeText(string guanjie, string Range)
    {
        Write("textGuanjie", MotionText.Get(MotionText.Joint, guanjie));
        Write("textRange", MotionText.Get(MotionText.Range, Range));
    }

    /// <summary>
    /// Separate from the fixed texts because progress messages rewrite just these two.
    /// </summary>
    public void SetRangeTextDynamic(string DynamicUnit, string DynamicNum)
    {
        Write("textDynamicUnit", DynamicUnit);
        Write("textDynamicNum", DynamicNum);
    }

    public void SetAnimText(string animName, string animDescription)
    {
        Write("animNameTxt", animName);
        Write("animDescriptionTxt", animDescription);
    }

    /// <summary>
    /// Showing these hides the muscle role buttons, and hiding them brings those back; the children
    /// of KfContentUis go along with the switches.
    /// </summary>
    [Offered]
    public void SetKfBtnVisible(bool isShow) => ShowInPlaceOfRoles(kfAnimBtnElements.Select(button => button.Entity).Concat(Children("KfContentUis")), isShow);

    [Offered]
    public void SetYogaBtnVisible(bool isShow) => ShowInPlaceOfRoles(YogaAnimBtnElements.Select(button => button.Entity), isShow);

    /// <summary>What the buttons of the sagittal, the coronal and the horizontal plane do.</summary>
    public void SetCanKaoXianBtnHandler(Action shiZhuangAction, Action guanZhuangAction, Action shuiPingAction)
    {
        Find<PanelButton>("ShiZhuangBtn")?.OnClick.Set(shiZhuangAction);
        Find<PanelButton>("GuanZhuangBtn")?.OnClick.Set(guanZhuangAction);
        Find<PanelButton>("ShuiPingBtn")?.OnClick.Set(shuiPingAction);
    }

    /// <summary>
    /// An index outside the children of BottomItems is passed over.
    /// </summary>
    public void SetBottomBtnVisible(int index, bool isShow) => Children("BottomItems").ElementAtOrDefault(index)?.SetActive(isShow);

    /// <summary>
    /// The name must exist in the panel: the result is used at once, with no way round a missing
    /// button.
    /// </summary>
    public UiButton Button(string name) => Find<PanelButton>(name)!.Drawn;

    protected override void OnCreated()
    {
        // Nodes are found by the names of the properties here, so renaming a property breaks its
        // lookup unless the node is renamed too.
        BottomUI = Entity.FindDeep(nameof(BottomUI));
        (play, pause, animslider) = (Find<PanelButton>("play"), Find<PanelButton>("pause"), Find<PanelSlider>(nameof(animslider))!);
        animslider.Drawn.OnChanged.Add(() => dragged?.Invoke());
        // The order of the children becomes the index by which a role finds its button, so moving
        // them in the panel would swap the roles.
        jrAnimBtnElements = [.. Children(nameof(jrAnimBtnElements)).Take(RoleCount).Select(button => button.AddComponent<JRAnimBtnElement>())];
        (YogaAnimBtnElements, kfAnimBtnElements) = (Switches(nameof(YogaAnimBtnElements)), Switches(nameof(kfAnimBtnElements)));
    }

    /// <summary>
    /// Subscribed just while enabled; OnDisabled takes the same method off again, so a disabled
    /// panel isn't called or held by the static event.
    /// </summary>
    protected override void OnEnabled() => SystemManager.OnHomeBack += Hide;

    protected override void OnDisabled() => SystemManager.OnHomeBack -= Hide;

    /// <summary>
    /// Null if either the entity or the component on it is missing.
    /// </summary>
    private T? Find<T>(string name) where T : Component => Entity.FindDeep(name)?.Get<T>();

    /// <summary>
    /// A missing node gives an empty list, so the arrays built from it are empty and loops over it
    /// do nothing.
    /// </summary>
    private IReadOnlyList<Entity> Children(string name) => Entity.FindDeep(name)?.Children ?? [];

    private void Write(string name, string text) => Find<PanelText>(name)?.Text = text;

    /// <summary>
    /// Attaches a new ThemeInitSprite to each child and keeps their order, which yoga roles use as
    /// their index.
    /// </summary>
    private ThemeInitSprite[] Switches(string name)
    {
        const int Clear = 19, AccentSoft = 13;
        return [.. Children(name).Select(button => button.AddComponent(new ThemeInitSprite { colorIndex = Clear, selectColorIndex = AccentSoft }))];
    }

    /// <summary>
    /// The two groups are set to opposite states: true hides the muscle roles and shows the others,
    /// false does the reverse.
    /// </summary>
    private void ShowInPlaceOfRoles(IEnumerable<Entity> others, bool isShow)
    {
        foreach (var button in jrAnimBtnElements) button.Entity.SetActive(!isShow);
        foreach (var other in others) other.SetActive(isShow);
    }
}
