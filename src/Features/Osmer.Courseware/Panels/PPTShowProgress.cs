using System.Globalization;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>Shows how far something is that the player waits for.</summary>
public sealed class PPTShowProgress(Entity canvas_obj)
{
    private const float Full = 0.99f;

    public bool StartLoad { get; private set; }

    /// <summary>Keeps bar and number as they are.</summary>
    public bool no_progress { get; set; }

    /// <summary>From 0 to 1; once it is full, the overlay follows it no longer.</summary>
    public float current_progress
    {
        get;
        set
        {
            field = value;
            if (!StartLoad || no_progress) return;
            Show(value);
            StartLoad = value < Full;
        }
    }

    /// <param name="callBackbutton">What the back button does; without it there is none.</param>
    [Offered]
    public void Set_Progress(string title, Action? callBackbutton)
    {
        Find<PanelText>("Title").Text = title;
        StartLoad = true;
        current_progress = 0;
        canvas_obj.SetActive(true);
        var back = Find<PanelButton>("Back_btn");
        back.Entity.SetActive(callBackbutton is not null);
        back.OnClick.Set(() =>
        {
            StopLoad();
            callBackbutton?.Invoke();
        });
    }

    public void StopLoad()
    {
        StartLoad = false;
        Show(0);
        canvas_obj.SetActive(false);
    }

    private void Show(float part)
    {
        Find<PanelText>("progress").Text = part.ToString("0%", CultureInfo.InvariantCulture);
        ((UiProgress)Find<PanelRect>("progressSlider").Node).Value = part;
    }

    private T Find<T>(string name) where T : class => canvas_obj.FindDeep(name)!.Get<T>()!;
}
