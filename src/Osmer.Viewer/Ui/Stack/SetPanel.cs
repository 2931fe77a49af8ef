/*
 * Copies the present settings into the controls each time the panel is entered, and reads the
 * controls back only in Save. Both buttons leave through BackLastPage, which runs the Close that
 * OnEnter has set; the back button does so without storing anything. Controls are looked up by
 * name, so the names used here must match those below the panel's entity.
 */
using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Ui.Stack;

/// <summary>The viewer's own settings. It opens with what holds now, and nothing changes until they are saved.</summary>
public sealed class SetPanel : ViewDialog
{
    /// <summary>The slider counts the speed of a pinch in thousandths.</summary>
    private const float ZoomUnit = 0.001f;

    /// <summary>
    /// OnEnter searches this by Look, Save by the selected button. A look that can be in use needs
    /// a row, because Array.Find otherwise gives a default entry whose Button is null.
    /// </summary>
    private static readonly (string Button, string Colour, UiLook Look)[] Backgrounds =
        [("BlackBtn", "black", UiLook.Black), ("GrayBtn", "gray", UiLook.Grey), ("WhiteBtn", "white", UiLook.White)];

    public override void OnEnter()
    {
        base.OnEnter();
        BackLastPageEvent = Close;
        Button(Array.Find(Backgrounds, entry => entry.Look == UiSystem.Of(World).Theme.Look).Button).Selected = true;
        Button(ComponentConfig.FullScreen ? "FullScreenToggle" : "WindowScreenToggle").Selected = true;
        Button(PPTSetting.GetPPTModel() == PPTSetting.PictureMode ? "PictureModeToggle" : "TextModeToggle").Selected = true;
        (Button("LowMemory").Selected, Button("LowQuality").Selected) = (Set.isLowMemory(), Set.isLowQuality());
        (Button("LowPower").Selected, Button("PrintLog").Selected) = (Set.isLowPower(), Set.isPrintLog());
        Part<UiSlider>("Slider").Value = Set.Light;
        // A ZoomSpeed of 0.005 puts the slider at 5, and Save turns 5 back into 0.005.
        Part<UiSlider>("TouchZoomSlider").Value = TouchController.instance.ZoomSpeed / ZoomUnit;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Button("BackBtn").OnClick.Add(BackLastPage);
        Button("saveBtn").OnClick.Add(Save);
    }

    private void Save()
    {
        // Without a selected TextModeToggle, picture mode is stored.
        PPTSetting.SavePPTMode(Button("TextModeToggle").Selected ? PPTSetting.TextMode : PPTSetting.PictureMode);
        Set.SetExcute(new ChosenSettings
        {
            Colour = Array.Find(Backgrounds, entry => Button(entry.Button).Selected).Colour,
            Light = (int)MathF.Round(Part<UiSlider>("Slider").Value),
            TouchZoomSpeed = Part<UiSlider>("TouchZoomSlider").Value * ZoomUnit,
            FullScreen = Button("FullScreenToggle").Selected,
            LowMemory = Button("LowMemory").Selected,
            LowQuality = Button("LowQuality").Selected,
            LowPower = Button("LowPower").Selected,
            PrintLog = Button("PrintLog").Selected,
        });
        UIManager.Instance.OnPanelExit?.Invoke(this);
        BackLastPage();
    }

    private UiButton Button(string name) => Part<UiButton>(name);

    /// <summary>
    /// The cast throws when the named control is of another type than T.
    /// </summary>
    private T Part<T>(string name) where T : UiObject => (T)Entity.FindDeep(name)!.Get<PanelRect>()!.Node;
}
