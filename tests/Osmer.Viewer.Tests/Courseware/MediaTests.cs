/*
 * Checks sounds, films and questions on a page: when they come, what starts, pauses and ends them,
 * and which times are written back. Each test puts the clip into the page folder, or onto a test
 * server, before it plays the deck, since the page loads its media when it opens. Loading and
 * decoding take real time, so the tests first use WaitFor until a clip or picture is there, and
 * only then count viewer time with Wait. Buttons and sliders are found by name or type on the
 * bench.
 */
using System.Xml.Linq;
using Osmer.ContentServer;
using Osmer.Courseware;
using Osmer.Ui;

namespace Osmer.Viewer.Tests.Courseware;

/// <summary>The clip lasts two seconds: one of red, then one of blue, ten pictures each, over a tone.</summary>
public sealed class MediaTests : DeckBench
{
    private static readonly byte[] Clip = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Courseware", "red-blue.mp4"));

    /// <summary>
    /// Looked up anew at each use, because the slide object belongs to the page being shown.
    /// </summary>
    private static FilmPlayer[] Films => [.. Player.currentSlideObj!.Elements.OfType<VideoController>().Select(video => video.player)];

    private static AudioController Sound => Player.currentSlideObj!.Elements.OfType<AudioController>().Single();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_sound_rests_with_the_deck_follows_its_slider_and_ends_with_its_page(bool isOnServer)
    {
        await using var server = new Server(Path.Combine(bench.Viewer.Context.Files.Data, "server"));
        bench.Viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);
        // The clip lies either beside the deck or only on the server, under the deck's name and
        // page number. Everything after that must run the same way.
        SafeFile.Write(Path.Combine(isOnServer ? Path.Combine(server.StoredFiles, "courseware", deck.Name) : deck.Folder, "1", "a.mp4"), Clip);
        Play($"""<Slide><Audios><Audio shapeId="1" Filename="a.mp4"/></Audios><Animtions>{Enter(1)}</Animtions></Slide>""", Page());
        // Kept in a variable because page 2 has no sound: after the turn, Sound would throw at
        // Single, but the old source must still be asked whether it stopped.
        var source = Sound.source;
        bench.Scenes.WaitFor(() => source.IsPlaying);
        Wait(1.2);
        Assert.Equal("00:01 / 00:02", bench.Texts);

        Player.PausePlaying();
        var time = source.Time;
        Wait(3);
        // During a pause the time stands still for three seconds and the bar with the times is
        // gone.
        Assert.Equal((false, time, ""), (source.IsPlaying, source.Time, bench.Texts));
        Player.goOn();
        Wait(0.2);
        Assert.InRange(source.Time - time, 0.15, 0.25);

        bench.Click("playButton");
        Assert.False(source.IsPlaying);
        bench.Click("audioTimeSlider");
        // A click on the slider leads to about the middle of the two seconds, and it also starts
        // the sound that the button had stopped.
        Assert.InRange(source.Time, 0.95, 1.15);
        Assert.True(source.IsPlaying);
        bench.Press(Key.Space);
        Assert.Equal((2, false, ""), (Player.pageNum, source.IsPlaying, bench.Texts));
    }

    [Fact]
    public void Films_that_enter_together_both_wait_for_their_buttons_also_after_a_pause()
    {
        PlayFilms("""<Video shapeId="1" Filename="a.mp4" w="40" h="40"/><Video shapeId="2" Filename="a.mp4" x="50" w="40" h="40"/>""", Enter(1) + Enter(2));
        Assert.DoesNotContain(Films, film => film.IsPlaying);
        Assert.Equal(2, bench.Shown<UiComponent>().Count(node => node.Name == "PlayButton"));

        bench.Click("Film");
        Player.PausePlaying();
        Assert.DoesNotContain(Films, film => film.IsPlaying);
        Player.goOn();
        // Both film buttons bear the same name, and the click reaches the second. After the pause
        // only the film that was running goes on; the other still waits for its button.
        Assert.Equal([false, true], Films.Select(film => film.IsPlaying));
    }

    [Theory]
    [InlineData("false")]
    [InlineData("true")]
    public void A_film_follows_its_slider_and_at_the_end_of_its_file_ends_or_repeats(string repeats)
    {
        PlayFilms($"""<Video shapeId="1" Filename="a.mp4" w="100" h="50" isPlayAudio="true" isLoop="{repeats}"/>""", Enter(1));
        var film = Films[0];
        bench.Click("Film");
        var slider = bench.Shown<UiSlider>().Single();
        slider.Raise(EventKind.Press);
        // The slider counts pictures, ten to a second: 18 stands for 1.8 s. Going forward, back
        // and forward again shows that the picture follows in both directions while the slider is
        // held.
        foreach (var frame in new[] { 18, 3, 15 })
        {
            slider.Value = frame;
            slider.Raise(EventKind.Changed);
            bench.Scenes.WaitFor(() => Math.Abs(film.ImageTime - frame / 10.0) < 0.01);
        }

        slider.Raise(EventKind.Release);
        // Released at 1.5 s, the film runs to its end and returns to the start in both cases, so a
        // time below 1 marks the end. A repeating film then goes on; the other stops and its
        // picture disappears.
        bench.Scenes.WaitFor(() => film.Time < 1);
        Assert.Equal((repeats == "true", repeats == "true"), (film.IsPlaying, Player.currentSlideObj!.Pictures[1].IsShown));
        Player.changeSlide();
        // Leaving the page also gives up the decoded picture.
        Assert.Equal((false, null), (film.IsPlaying, film.Image));
    }

    /// <summary>What is there before the first press of a key, and after each.</summary>
    [Theory]
    [InlineData("", "waiting film, sound, question")]
    [InlineData("-1 entr noClick", "waiting film, sound, question")]
    [InlineData("-1 changeSlide Clicked", "|waiting film, sound, question")]
    [InlineData("-1 entr noClick|1 entr Clicked|3 entr Clicked", "sound|waiting film, sound|waiting film, sound, question")]
    [InlineData("-1 entr noClick|1 mediacall Clicked|2 mediacall Clicked", "waiting film, silent sound, question|running film, silent sound, question|running film, sound, question")]
    [InlineData("-1 entr noClick|1 exit Clicked|2 exit Clicked|3 exit Clicked|-1 entr Clicked", "waiting film, sound, question|sound, question|question||waiting film, sound, question")]
    [InlineData("-1 entr noClick|1 mediacall Clicked|-1 entr Clicked", "waiting film, sound, question|running film, sound, question|running film, sound, question")]
    [InlineData("-1 entr noClick|1 entr noClick|2 entr noClick|3 entr noClick", "waiting film, sound, question")]
    [InlineData("2 entr Clicked", "waiting film, question|waiting film, sound, question")]
    public void Films_sounds_and_questions_come_with_the_step_for_all_shapes_and_unless_a_step_names_them_with_their_page(string steps, string seen)
    {
        SafeFile.Write(Path.Combine(deck.Folder, "1", "a.mp4"), Clip);
        SafeFile.Write(Path.Combine(deck.Folder, "1", "q.xml"), """<library><Question content="Q" type="1"><Answer isAnswer="True"/></Question></library>""");
        // Steps are parted by "|" and hold shape, action and type; shape -1 means all shapes.
        // Empty text gives no step at all here, while the expected states below keep their empty
        // parts: "question||waiting film" means that one press leaves nothing and the next brings
        // the film.
        var written = steps.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(step => step.Split(' '))
            .Select(words => $"""<Animation shapeId="{words[0]}" action="{words[1]}" type="{words[2]}"/>""");
        Play($"""
            <Slide><Videos><Video shapeId="1" Filename="a.mp4" w="40" h="20"/></Videos><Audios><Audio shapeId="2" Filename="a.mp4"/></Audios>
            <Qas><Qa shapeId="3" Filename="q.xml" x="50" w="40" h="5"/></Qas><Animtions>{string.Concat(written)}</Animtions></Slide>
            """, Page());
        bench.Scenes.WaitFor(() => Sound.tmpClip is not null);

        // The page is visited twice, so that nothing a step hid or started in the first visit
        // leaks into the second.
        foreach (var visit in (int[])[1, 2])
        {
            Player.ToFirst();
            // Straight after the jump nothing is shown yet; the things come with the frames that
            // follow.
            Assert.Equal("", There());
            foreach (var (press, expected) in seen.Split('|').Index())
            {
                if (press > 0) bench.Press(Key.Right);
                Wait(0.2);
                Assert.Equal((1, expected), (Player.pageNum, There()));
            }
        }

        // Reads the state from the buttons on the screen: a film and a sound have one each, and
        // the first answer stands for the question. The order is fixed, so the text can be
        // compared as it is.
        string There()
        {
            var names = bench.Shown<UiButton>().Select(button => button.Name).ToList();
            return string.Join(", ", ((string[])[
                names.Contains("Film") ? Films[0].IsPlaying ? "running film" : "waiting film" : "",
                names.Contains("playButton") ? Sound.source.IsPlaying ? "sound" : "silent sound" : "",
                names.Contains("AnswerA") ? "question" : ""]).Where(name => name.Length > 0));
        }
    }

    [Fact]
    public void A_film_that_is_missing_offers_no_button()
    {
        Play($"""<Slide><Videos><Video shapeId="1" Filename="none.mp4" w="9" h="9"/></Videos><Animtions>{Enter(1)}</Animtions></Slide>""");
        // The missing file is noticed only after an attempt to load it, so the test waits for that
        // verdict before it looks for buttons.
        bench.Scenes.WaitFor(() => !Films[0].HasFilm);
        Wait(0.3);
        Assert.Empty(bench.Shown<UiButton>());
    }

    [Fact]
    public void Steps_start_a_film_at_a_given_second_pause_it_and_stop_it()
    {
        // Steps of another shape in between, or the second click on the same one would end the page.
        string[] calls = ["""call="play" playfrom="1" """, """call="togglePause" """, """call="stop" """];
        // Shape 7 does not occur on the page; its steps only separate the three calls to shape 1.
        var steps = calls.Select(call => $"""<Animation shapeId="7" type="noClick"/><Animation shapeId="1" action="mediacall" {call}/>""");
        PlayFilms("""<Video shapeId="1" Filename="a.mp4" w="100" h="50"/>""", Enter(1) + string.Concat(steps));
        // Select does nothing until ToList runs through it below. Each element then takes one step
        // and reads the film at once, so going through this sequence a second time would take
        // further steps.
        var states = calls.Select(_ =>
        {
            Player.nextAni(true);
            return (Films[0].IsPlaying, Math.Round(Films[0].Time), Player.currentSlideObj!.Pictures[1].IsShown);
        });
        Assert.Equal([(true, 1, true), (false, 1, true), (false, 0, false)], states.ToList());
    }

    [Fact]
    public void Where_time_drives_the_page_sound_and_film_run_between_their_times_and_a_question_pauses_it()
    {
        PPTGlobal.PPTEnv = PPTGlobal.PPTEnvironment.pc;
        SafeFile.Write(Path.Combine(deck.Folder, "1", "a.mp4"), Clip);
        SafeFile.Write(Path.Combine(deck.Folder, "1", "q.xml"), """<library><Question content="Q" type="1"><Answer isAnswer="True"/></Question></library>""");
        const string timed = """Filename="a.mp4" appearTime="1" endTime="2" w="50" h="20" """;
        Play($"""<Slide><Videos><Video {timed}/></Videos><Audios><Audio {timed}/></Audios><Qas><Qa Filename="q.xml" appearTime="3" w="90" h="5"/></Qas></Slide>""", Page());
        // Paused while the files load, then started again from the first page. Otherwise the real
        // time spent on loading could use up the page time that the looks below depend on.
        Player.PausePlaying();
        bench.Scenes.WaitFor(() => Sound.tmpClip is not null && Films[0].FrameCount > 0);
        Player.ToFirst();
        // The looks fall at 0.5, 1.5 and 2.5 s, and both media have the span from 1 to 2 s: off,
        // on, off.
        foreach (var (seconds, runs) in new[] { (0.5, false), (1, true), (1, false) })
        {
            Wait(seconds);
            Assert.Equal((runs, runs), (Sound.source.IsPlaying, Films[0].IsPlaying));
        }

        Wait(1);
        // At 3.5 s the question, due at 3 s, has paused the deck. The right answer lets it go on,
        // and the page ends soon after.
        Assert.False(PPTController.IsPlaying);
        bench.Click("AnswerA");
        Wait(1.2);
        Assert.Equal((2, true), (Player.pageNum, PPTController.IsPlaying));
    }

    [Fact]
    public void The_times_of_a_visit_are_written_back_in_place_of_the_shapes()
    {
        var page = $"""
            <Slide totalTime="9"><BackGrounds><BackGround id="1" shapeId="5" x="3"/></BackGrounds><Images><Image id="1" shapeId="1" x="3"/></Images>
            <Videos><Video id="1" shapeId="1"/></Videos><Audios><Audio id="1" shapeId="1" x="3"/></Audios><Qas><Qa id="1" shapeId="1"/></Qas>
            <Animtions>{Enter(1)}<Animation shapeId="1" action="exit" type="noClick" waittime="2"/></Animtions></Slide>
            """;
        Play(page);
        Wait(3);
        var node = XElement.Parse(page);
        // Each element writes its times into a fresh copy of the page, finding its own node there.
        Player.currentSlideObj!.Elements.ForEach(element => element.QuicklyComeIntoBowl(node));

        var written = node.Descendants().Where(element => element.Attribute("id") is not null)
            .Select(element => $"{element.Name} {(float)element.Attribute("endTime")!:F0} {element.Attribute("x")?.Value}{element.Attribute("shapeId")?.Value}");
        // Shape 1 leaves after 2 s and so ends at 2. The background's shape has no step and ends
        // with the page at 9. The shapeId is gone from all five, and x survives only on the image,
        // which is why a 3 stands there alone.
        Assert.Equal(["BackGround 9 ", "Image 2 3", "Video 2 ", "Audio 2 ", "Qa 2 "], written);
    }

    private void PlayFilms(string videos, string steps)
    {
        SafeFile.Write(Path.Combine(deck.Folder, "1", "a.mp4"), Clip);
        Play($"<Slide><Videos>{videos}</Videos><Animtions>{steps}</Animtions></Slide>", Page());
        // The clip must have given a first picture for each film before the steps are judged. The
        // empty second page gives the deck somewhere to go.
        bench.Scenes.WaitFor(() => Films.All(film => film.Image is not null));
        Wait(0.3);
    }
}
