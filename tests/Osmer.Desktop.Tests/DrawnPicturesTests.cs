/*
 * Counts how often DrawnPictures calls the function that loads what it draws from, while views
 * change and ask for pictures.
 */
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
            return (_, _) => [];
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
        // The view between these two changes has drawn nothing, so what was loaded is dropped and
        // the next drawing loads again.
        pictures.ChangeView();
        await pictures.Draw("a");
        Assert.Equal(2, read);
    }

    [Fact]
    public async Task What_is_still_being_drawn_when_its_view_goes_is_given_up()
    {
        var read = 0;
        var pictures = new DrawnPictures(() =>
        {
            read++;
            return (path, cancel) =>
            {
                if (path != "long") return [];
                // Blocks until the token is cancelled, so the test would hang if the change of
                // view didn't reach a drawing under way.
                cancel.WaitHandle.WaitOne();
                throw new OperationCanceledException(cancel);
            };
        });
        var drawing = pictures.Draw("long");
        pictures.ChangeView();
        pictures.ChangeView();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => drawing);
        Assert.NotNull(await pictures.Draw("next"));
        Assert.Equal(2, read);
    }
}
