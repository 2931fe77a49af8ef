/*
 * Shows one prompt at a time in an overlay that lives only while the component is enabled.
 * Enabling opens the overlay and starts Wait, which resets the prompt; disabling stops the routine
 * before the overlay goes. Show also works without an overlay, and then changes only Prompt.
 */
using Osmer.Ui;

namespace Osmer.AugmentedReality;

/// <summary>The prompts over the scanning camera, and its way out. They take the place of all other panels.</summary>
public sealed class UserInfo : Component
{
    public const string difault_text = "default", fail_text = "fail", network_text = "network", into_noun_fail_text = "noView";

    private const float PatienceSeconds = 5;

    private UiComponent? overlay;

    /// <summary>The one prompt that is seen.</summary>
    public string Prompt { get; private set; } = difault_text;

    public void Show(string prompt)
    {
        Prompt = prompt;
        overlay?.RequireController("Prompt").SelectedPage = prompt;
    }

    public void ARBackClick()
    {
        Entity.SetActive(false);
        ARControll.Tell(nameof(ReactMessage.SceneInnerMessage.ARBack));
    }

    protected override void OnEnabled()
    {
        overlay = Overlays.Show("Scanning", PanelCanvas.AlertOrder - 2);
        overlay.Require<UiButton>("back_btn").OnClick.Add(ARBackClick);
        StartRoutine(Wait());
    }

    protected override void OnDisabled()
    {
        StopRoutines();
        overlay?.Dispose();
        overlay = null;
    }

    private IEnumerator<Step?> Wait()
    {
        Show(difault_text);
        yield return Step.Seconds(PatienceSeconds);
        // A prompt that was set during the five seconds, such as noView, is left as it is.
        if (Prompt == difault_text) Show(fail_text);
    }
}
