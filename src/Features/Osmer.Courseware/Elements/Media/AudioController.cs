/*
 * Plays one sound through a SoundSource, with a clip that a task reads in the background. Steps,
 * the page's time and the bar's button lead to play, which starts the clip, or sets isAwaited
 * while there is none so that Update can try again. InitCompent has to run first, as it makes the
 * source and begins the loading. The bar is made where steps drive the page, and is null
 * otherwise.
 */
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Plays one sound of a page, at its steps and at the button of its bar.</summary>
public sealed class AudioController(AudioElement currentAe, Slide page, SlideObject slide, PageStage stage) : MediaController("Audio_" + currentAe.id, currentAe, page)
{
    /// <summary>Beyond this share of its length a sound begins anew.</summary>
    private const double NearlyOver = 0.99;

    private PPTAudioSlider? audioSlider;
    private Task<SoundClip?>? loading;

    /// <summary>It was told to play while it was still on its way.</summary>
    private bool isAwaited;

    /// <summary>It played when the deck was paused.</summary>
    private bool goesOnWithDeck;

    internal string? FileName => Record.fileName;

    public SoundSource source { get; private set; } = null!;

    /// <summary>
    /// Null while the loading runs, after it has failed, and when it ended without a sound; callers
    /// can't tell these apart.
    /// </summary>
    public SoundClip? tmpClip => loading is { IsCompletedSuccessfully: true } ? loading.Result : null;

    /// <summary>Seconds since the beginning of 1970 by the device's clock. It is for tools that set a sound against the time of day.</summary>
    [Offered]
    public static long GetCurrentTimeUnix() => (long)(ViewerContext.Current.World.Clock.Now - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>
    /// No zone shift is made, matching the count above: 3600 gives 01:00 on the first day, marked
    /// as local.
    /// </summary>
    [Offered]
    public static DateTime GetUnixDateTime(long seconds) => DateTime.SpecifyKind(DateTime.UnixEpoch.AddSeconds(seconds), DateTimeKind.Local);

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        source = Holder.AddComponent<SoundSource>();
        loading = slide.Files.LoadSound(Record.fileName);
        if (!IsDrivenBySteps) return;
        audioSlider = new PPTAudioSlider(stage, source, PlayFrom);
        audioSlider.playButton.OnClick.Add(togglePause);
    }

    public override void Init()
    {
        base.Init();
        Record.aniList.Clear();
        GoDie(0);
        // A loading that ended without a clip is tried again on the next visit; one still under
        // way is left to finish.
        if (loading is { IsCompleted: true } && tmpClip is null) loading = slide.Files.LoadSound(Record.fileName);
    }

    public override void Update()
    {
        if (isAwaited && tmpClip is not null && PPTController.IsPlaying) play();
        audioSlider?.Follow(tmpClip);
    }

    public override void GoDie(float slideTime)
    {
        (source.Clip, isAwaited, goesOnWithDeck) = (null, false, false);
        audioSlider?.init();
    }

    public override void Pause()
    {
        // A sound the user had already paused notes false here, so Begin leaves it silent.
        goesOnWithDeck = source.IsPlaying;
        source.Pause();
    }

    public override void Begin()
    {
        if (goesOnWithDeck) source.Play();
    }

    public void play()
    {
        isAwaited = tmpClip is null;
        if (tmpClip is not { } clip) return;
        source.Clip = clip;
        // A paused sound goes on from where it stood; a clip of 100 seconds begins anew when it
        // stands beyond 99.
        if (source.Time > NearlyOver * clip.Seconds) source.Time = 0;
        source.Play();
    }

    public void togglePause()
    {
        // The user's press outweighs what Pause noted, or Begin could start a sound that was just
        // paused by hand.
        goesOnWithDeck = false;
        if (source.IsPlaying) source.Pause();
        else play();
    }

    public override void QuicklyComeIntoBowl(XElement slideNode) => Rewrite(slideNode, "Audios", "Audio");

    public override void Dispose()
    {
        audioSlider?.Dispose();
        base.Dispose();
    }

    protected override void DoByTime(float slideTime)
    {
        // With appearTime 5 and endTime 20, ticks from 5 to below 20 start it whenever it is
        // silent. From 20 on GoDie also drops isAwaited, so a clip that arrives late stays silent.
        if (slideTime >= Record.endTime) GoDie(slideTime);
        else if (slideTime >= Record.appearTime && !source.IsPlaying) play();
    }

    protected override void CarryOut(PPTAnimation step)
    {
        NoteTime(step);
        if (step.action == PPTAction.entr) audioSlider?.IsEntered = true;
        // An entrance carries a call too. With PPTCall.stop the sound enters silent, yet its bar
        // appears and the user can start it.
        if (step.action is PPTAction.entr or PPTAction.mediacall) Call(step.call);
        else if (step.action == PPTAction.exit) GoDie(step.slideTime);
    }

    private void Call(PPTCall call)
    {
        // The latest step decides: a stop or pause that comes during loading withdraws an earlier
        // play.
        isAwaited = false;
        if (call == PPTCall.play) play();
        else if (call == PPTCall.stop) source.Stop();
        else source.Pause();
    }

    private void PlayFrom(double seconds)
    {
        // The source may hold no clip yet, since the slider can be moved before the first play.
        source.Clip = tmpClip;
        source.Time = seconds;
        // While the deck is paused the new position is kept, but nothing sounds.
        if (PPTController.IsPlaying) source.Play();
    }
}
