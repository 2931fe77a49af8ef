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

        foreach (var (asked, begins, colour) in new[] { (1.55, 1.5, 'b'), (0.99, 0.9, 'r'), (1.0, 1.0, 'b'), (0, 0, 'r') })
            Assert.Equal((colour, begins), (ColourOf(film.ReadAt(asked)!), Math.Round(film.Time, 3)));
        Assert.Null(film.ReadAt(2.5));
    }

    [Fact]
    public void The_sound_is_as_long_as_the_film()
    {
        var sound = FilmReader.ReadSound(Film)!;
        Assert.InRange(sound.Seconds, 1.99, 2.05);
        Assert.InRange(Math.Sqrt(sound.Samples.Average(sample => (double)sample * sample)), 2700, 3100);
    }

    [Fact]
    public void What_is_no_film_is_refused()
    {
        Assert.Throws<InvalidDataException>(() => new FilmReader(Film + ".missing"));
        Assert.Throws<InvalidDataException>(() => new FilmReader(typeof(FilmReader).Assembly.Location));
    }

    [Fact]
    public void A_list_of_other_files_is_no_film_whatever_its_ending()
    {
        var list = Path.Combine(Path.GetDirectoryName(Film)!, "list.mp4");
        File.WriteAllText(list, "ffconcat version 1.0\nfile red-blue.mp4\n");
        Assert.Throws<InvalidDataException>(() => new FilmReader(list));
    }

    [Fact]
    public void A_sound_that_loses_a_channel_on_its_way_keeps_its_length() =>
        Assert.InRange(FilmReader.ReadSound(Path.Combine(Path.GetDirectoryName(Film)!, "mono-between-stereo.aac"))!.Seconds, 1.5, 2.2);

    private static char ColourOf(Picture picture) => picture[picture.Width - 1, picture.Height - 1] switch
    {
        { R: > 0.9f, B: < 0.1f, A: 1 } => 'r',
        { R: < 0.1f, B: > 0.9f, A: 1 } => 'b',
        _ => '?',
    };
}
