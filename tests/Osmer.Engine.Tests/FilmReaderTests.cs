/*
 * Checks the reading of pictures and sound from small media files that lie beside the test
 * assembly. Pictures are boiled down to one letter each, so that a whole film can be compared as a
 * string. Sound is read once from start to end, and that reading then serves as the measure for
 * what comes after each jump.
 */
namespace Osmer.Engine.Tests;

/// <summary>The film has ten pictures a second: a second of red, then one of blue, over a steady tone.</summary>
public sealed class FilmReaderTests
{
    private static readonly string Film = Path.Combine(AppContext.BaseDirectory, "Films", "red-blue.mp4");

    [Fact]
    public void All_pictures_come_in_order_and_a_jump_finds_the_one_of_its_time()
    {
        using var film = new FilmReader(Film);
        Assert.Equal((50, 36, 10, 2), (film.Width, film.Height, film.Rate, film.Seconds));
        var seen = "";
        while (film.Read() is { } picture) seen += ColourOf(picture);
        Assert.Equal("rrrrrrrrrrbbbbbbbbbb", seen);

        // A picture is shown for 0.1 s, so 1.55 falls into the one that begins at 1.5, while 1.0
        // is already the first blue one.
        foreach (var (asked, begins, colour) in new[] { (1.55, 1.5, 'b'), (0.99, 0.9, 'r'), (1.0, 1.0, 'b'), (0, 0, 'r') })
            Assert.Equal((colour, begins), (ColourOf(film.ReadAt(asked)!), Math.Round(film.Time, 3)));
        Assert.Null(film.ReadAt(2.5));
    }

    [Theory]
    [InlineData("red-blue.mp4", 2)]
    // This one doesn't tell its length, and loses a channel on its way.
    [InlineData("mono-between-stereo.aac", 1.73)]
    public void A_sound_is_read_as_it_plays_and_after_a_jump_goes_on_from_there(string file, double seconds)
    {
        var clip = SoundClip.OfFilm(Path.Combine(Path.GetDirectoryName(Film)!, file))!;
        using var reader = clip.Open();
        var whole = Rest();
        Assert.InRange(clip.Seconds, seconds - 0.05, seconds + 0.05);
        Assert.InRange((double)whole.Length / clip.Rate / clip.Channels, clip.Seconds - 0.05, clip.Seconds + 0.05);
        // The root mean square shows that a tone was decoded and not silence or noise at full
        // strength.
        Assert.InRange(Math.Sqrt(whole.Average(sample => (double)sample * sample)), 1000, 4000);

        foreach (var start in new[] { 1.234, 0, 0.5 })
        {
            reader.GoTo(start);
            // Rounding comes before the multiplication by the channels, so the cut can't fall
            // between two channels of one moment.
            var expected = whole[((int)Math.Round(start * clip.Rate) * clip.Channels)..];
            var rest = Rest();
            Assert.InRange(rest.Length - expected.Length, -clip.Channels, clip.Channels);
            Assert.InRange(rest.Zip(expected, (one, other) => Math.Abs(one - other)).Average(), 0, 200);
        }

        short[] Rest()
        {
            // An empty piece marks the end, after which GoTo can set the reader to a new start.
            List<short> samples = [];
            while (reader.Next() is { Length: > 0 } piece) samples.AddRange(piece);
            return [.. samples];
        }
    }

    [Fact]
    public void What_is_no_film_is_refused()
    {
        Assert.Throws<InvalidDataException>(() => new FilmReader(Film + ".missing"));
        // An assembly exists and can be opened, so here the content is the reason for the refusal.
        Assert.Throws<InvalidDataException>(() => new FilmReader(typeof(FilmReader).Assembly.Location));
    }

    [Fact]
    public void A_list_of_other_files_is_no_film_whatever_its_ending()
    {
        // The list lies beside the film it names, so a reader that followed lists would find it
        // and not throw.
        var list = Path.Combine(Path.GetDirectoryName(Film)!, "list.mp4");
        File.WriteAllText(list, "ffconcat version 1.0\nfile red-blue.mp4\n");
        Assert.Throws<InvalidDataException>(() => new FilmReader(list));
    }

    /// <summary>
    /// Looks at the last pixel of the last row; the limits leave room for lossy compression, and
    /// '?' makes a comparison fail.
    /// </summary>
    private static char ColourOf(Picture picture) => picture[picture.Width - 1, picture.Height - 1] switch
    {
        { R: > 0.9f, B: < 0.1f, A: 1 } => 'r',
        { R: < 0.1f, B: > 0.9f, A: 1 } => 'b',
        _ => '?',
    };
}
