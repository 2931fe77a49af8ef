/*
 * Plays one film in a picture of the page and lays a button and a slider over it. Steps come
 * through CarryOut, the page's time through DoByTime and clicks through Play, while Update handles
 * the film's end and matches the controls to the player. Pausing by user or step goes through
 * WaitForButton, on which Stop builds; the deck's own Pause and Begin work the player directly.
 * InitCompent makes the player and the controls, and Init then opens the file on each visit.
 */
using System.Numerics;
using System.Xml.Linq;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>Plays one film in its rectangle of the page. It enters with its first pictures, and then waits for its button.</summary>
public sealed class VideoController(VideoElement ve, Slide page, SlideObject slide, PageStage stage) : MediaController("video_" + ve.id, ve, page)
{
    private const float FirstPicturesSeconds = 0.1f;
    private const int NoLibraryText = 5012;

    private readonly PagePicture image = slide.AddPicture();
    private UiComponent controls = null!;
    private UiSlider mSlider = null!;

    /// <summary>It has been started in this visit of its page.</summary>
    private bool isPlayed;
    /// <summary>
    /// Set by Stop and cleared by Play and Init. It keeps a film that doesn't loop from starting
    /// again when time drives the page.
    /// </summary>
    private bool isEnd;

    /// <summary>The user knows why it stands still.</summary>
    private bool isExplained;

    /// <summary>It has entered, and the user may work it.</summary>
    private bool isEnterAniDown;
    /// <summary>
    /// The user holds the slider. The player is paused meanwhile, so what asks whether the film
    /// runs has to ask this as well.
    /// </summary>
    private bool isDragged;

    /// <summary>It runs only for its first pictures.</summary>
    private bool isEntering;

    /// <summary>It ran when the deck was paused; one that waited for its button goes on waiting.</summary>
    private bool goesOnWithDeck;

    public FilmPlayer player { get; private set; } = null!;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>Ids may repeat in a foreign deck; the control's doesn't.</summary>
    private string TimerName => $"WaitPlayTexture{controls.Id}";

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        image.Film = player = Holder.AddComponent<FilmPlayer>();
        image.Place = new Rect(Record.x, Record.y, Record.w, Record.h);
        controls = PageStage.Create<UiComponent>(stage.Films, "VideoCompent");
        controls.Require<UiButton>("Film").OnClick.Add(Play);
        mSlider = controls.Require<UiComponent>("SliderPanel").Require<UiSlider>("mSlider");
        mSlider.OnPress.Add(OnMouseDragBegin);
        mSlider.OnChanged.Add(OnMouseDrag);
        mSlider.OnRelease.Add(OnMouseDragEnd);
    }

    public override void Init()
    {
        base.Init();
        if (!IsDrivenBySteps) Record.aniList.Clear();
        (isPlayed, isEnd) = (false, false);
        if (slide.Files.PathOf(Record.fileName) is { } path) player.Open(path, ve.isPlayAudio);
    }

    public override void Update()
    {
        player.Size = ScaledPicture.PixelsOf(new Vector2(Record.w, Record.h));
        // Nothing is said before someone tries to play. Init doesn't reset isExplained, so later
        // visits don't repeat the message.
        if (isPlayed && !player.HasFilm && !isExplained)
        {
            isExplained = true;
            if (!FilmLibrary.IsThere) Tell.TroubleToRead(Tell.Text(NoLibraryText));
        }

        if (player is { IsPlaying: true, IsAtEnd: true })
        {
            if (ve.isLoop) player.Time = 0;
            else Stop();
        }

        // A held slider counts as running; otherwise its panel would vanish under the user's hand.
        var (runs, place) = (player.IsPlaying || isDragged, PlaceOnScreen());
        // Either sign is enough: a film driven by time never sets isEnterAniDown, and one that ran
        // to its end has its image hidden but keeps its button for another showing.
        controls.Visible = player.HasFilm && place is { Width: > 0, Height: > 0 } && (isEnterAniDown || image.IsShown) && PPTController.IsPlaying;
        controls.Require<UiButton>("Film").Require<UiComponent>("PlayButton").Visible = !runs;
        controls.Require<UiComponent>("SliderPanel").Visible = runs;
        // Frames count from 0, so 250 frames give a Most of 249; the floor of 1 keeps a range when
        // there are no frames. During a drag the slider leads and must not be overwritten.
        if (!isDragged) (mSlider.Most, mSlider.Value) = (Math.Max(player.FrameCount - 1, 1), player.Frame);
        PageStage.Place(controls, place);
    }

    public override void GoDie(float slideTime)
    {
        Stop();
        (isEnterAniDown, controls.Visible) = (false, false);
        player.Close();
    }

    /// <summary>Plays; pauses when it is playing.</summary>
    public void Play()
    {
        // Its first pictures don't count as playing: who asks for it then wants to see it.
        if (isEntering) WaitForButton();
        // A film in its first pictures was paused just above, so it passes this test and starts in
        // earnest.
        if (player.IsPlaying)
        {
            WaitForButton();
            return;
        }

        (isPlayed, isEnd, image.IsShown) = (true, false, true);
        player.Play();
    }

    /// <summary>
    /// A drag had paused the player, so it is counted as running here. Dropping isDragged makes a
    /// later release do nothing while the deck rests.
    /// </summary>
    public override void Pause()
    {
        (goesOnWithDeck, isDragged) = (player.IsPlaying || isDragged, false);
        player.Pause();
    }

    public override void Begin()
    {
        if (goesOnWithDeck) player.Play();
    }

    public override void QuicklyComeIntoBowl(XElement slideNode) => WriteBack(slideNode, "Videos", "Video");

    public override void Dispose()
    {
        controls?.Dispose();
        base.Dispose();
    }

    protected override void DoByTime(float slideTime)
    {
        // With appearTime 3, endTime 10 and a film of 4 seconds, it starts at 3 and stops near 7;
        // without this line's return or isPlayed, the ticks up to 10 would show it again.
        if (isEnd && !ve.isLoop) return;
        if (slideTime >= Record.endTime && image.IsShown) Stop();
        else if (slideTime >= Record.appearTime && slideTime < Record.endTime && !player.IsPlaying && !isDragged && (!isPlayed || ve.isLoop)) Play();
    }

    protected override void CarryOut(PPTAnimation step)
    {
        if (step.action == PPTAction.entr)
        {
            isEnterAniDown = true;
            Play();
            // Set after Play, which would otherwise clear it at once. The timer then pauses the
            // film, unless a click, a drag or a stop has cancelled it before.
            isEntering = true;
            Timers.registerOnetimeTimer(TimerName, FirstPicturesSeconds, WaitForButton);
        }
        else if (step.action == PPTAction.exit)
        {
            (Record.endTime, isEnterAniDown) = (step.slideTime, false);
            // The file stays open, unlike in GoDie, so a later entrance can play it again.
            Stop();
        }
        else if (step.action == PPTAction.mediacall)
        {
            Call(step);
        }
    }

    private void Call(PPTAnimation step)
    {
        if (step.call == PPTCall.stop)
        {
            Stop();
            return;
        }

        if (step.call == PPTCall.togglePause) WaitForButton();
        if (step.call != PPTCall.play) return;
        Play();
        // A playfrom of 0 means no jump: the film goes on from where it stands.
        if (step.playfrom != 0) player.Time = step.playfrom;
    }

    private void WaitForButton()
    {
        // A timer left running would pause a film that the user has just started.
        Timers.cancelOnetimeTimer(TimerName);
        (goesOnWithDeck, isEntering) = (false, false);
        player.Pause();
    }

    /// <summary>
    /// Hiding the image also ends the branch of DoByTime that calls this, so it isn't repeated at
    /// each tick after endTime.
    /// </summary>
    private void Stop()
    {
        WaitForButton();
        (isEnd, isDragged, image.IsShown) = (true, false, false);
        player.Stop();
    }

    private void OnMouseDragBegin()
    {
        isDragged = true;
        WaitForButton();
    }

    /// <summary>
    /// The range ends at the last frame, so the value is a frame number once its fraction is cut
    /// off: 12.7 shows frame 12.
    /// </summary>
    private void OnMouseDrag() => player.Frame = (int)mSlider.Value;

    private void OnMouseDragEnd()
    {
        // The slider shows while the film runs, so letting go starts it again. If the deck was
        // paused or the film stopped meanwhile, isDragged is already false.
        if (isDragged) player.Play();
        isDragged = false;
    }
}
