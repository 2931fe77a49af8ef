namespace Osmer.Desktop.Tests;

public sealed class DrawnPicturesTests
{
    [Fact]
    public async Task What_pictures_are_drawn_from_stays_with_the_views_that_ask_for_them_and_no_longer()
    {
        var read = 0;
        var pictures = new DrawnPictures(() =>
        {
            read++;
            return _ => [];
        });
        for (var view = 0; view < 3; view++)
        {
            pictures.ChangeView();
            await pictures.Draw("a");
            await pictures.Draw("b");
        }

        Assert.Equal(1, read);
        // One that asks for nothing, and then another one that does.
        pictures.ChangeView();
        pictures.ChangeView();
        await pictures.Draw("a");
        Assert.Equal(2, read);
    }

    [Fact]
    public async Task Who_is_still_drawing_when_his_view_goes_lets_go_at_the_end()
    {
        using var ends = new ManualResetEventSlim();
        var read = 0;
        var pictures = new DrawnPictures(() =>
        {
            read++;
            return _ =>
            {
                ends.Wait();
                return [];
            };
        });
        var drawing = pictures.Draw("a");
        pictures.ChangeView();
        pictures.ChangeView();
        ends.Set();
        await drawing;
        await pictures.Draw("a");
        Assert.Equal(2, read);
    }
}
