using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The bar of a sound: its button, where it stands and how long it is.</summary>
public sealed class PPTAudioSlider : IDisposable
{
    private const double ShortestClip = 0.000001;

    private readonly UiComponent bar;
    private readonly UiSlider audioTimeSlider;
    private readonly UiText audioTimeText;
    private readonly SoundSource audioSource;
    private readonly Action<double> playFrom;
    private double clipSeconds;

    /// <summary>The user holds the slider; the time shown follows that, and the sound rests.</summary>
    private bool isStopping;
    private bool wasPlaying;

    public PPTAudioSlider(PageStage stage, SoundSource audioSource, Action<double> playFrom)
    {
        (bar, this.audioSource, this.playFrom) = (PageStage.Create<UiComponent>(stage.SoundBars, "AudioSlider"), audioSource, playFrom);
        (playButton, audioTimeSlider, audioTimeText) = (bar.Require<UiButton>("playButton"), bar.Require<UiSlider>("audioTimeSlider"), bar.Require<UiText>("audioTimeText"));
        audioTimeSlider.OnPress.Add(Hold);
        audioTimeSlider.OnRelease.Add(SetAudioTimeValueChange);
    }

    public UiButton playButton { get; }

    /// <summary>Its sound has entered the page.</summary>
    public bool IsEntered { get; set; }

    public void init()
    {
        (IsEntered, isStopping, bar.Visible) = (false, false, false);
        ShowAudioTime(0);
    }

    /// <summary>Each frame.</summary>
    /// <param name="clip">None while it loads, and when it can't be had.</param>
    public void Follow(SoundClip? clip)
    {
        bar.Visible = IsEntered && PPTGlobal.pptStatus != PPTGlobal.PPTStatus.pause;
        playButton.Enabled = audioTimeSlider.Enabled = clip is not null;
        playButton.Icon = audioSource.IsPlaying ? "pause" : "play";
        clipSeconds = clip?.Seconds ?? 0;
        ShowAudioTime(isStopping ? audioTimeSlider.Value * clipSeconds : audioSource.Time);
    }

    public void ShowAudioTime(double time)
    {
        audioTimeText.Text = $"{MinutesAndSeconds(time)} / {MinutesAndSeconds(clipSeconds)}";
        audioTimeSlider.Value = (float)(time / Math.Max(clipSeconds, ShortestClip));
    }

    public void Dispose() => bar.Dispose();

    private static string MinutesAndSeconds(double time) => $"{(int)time / 60:D2}:{(int)time % 60:D2}";

    private void Hold()
    {
        (isStopping, wasPlaying) = (true, audioSource.IsPlaying);
        audioSource.Pause();
    }

    private void SetAudioTimeValueChange(UiEvent release)
    {
        // The page may have been turned while the slider was held.
        if (isStopping && IsEntered && (wasPlaying || !release.IsCancelled)) playFrom(audioTimeSlider.Value * clipSeconds);
        isStopping = false;
    }
}
