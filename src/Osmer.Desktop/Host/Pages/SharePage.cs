/*
 * Fill clicks the usual choices, then wires the button that takes the picture and the one that
 * opens the folder of earlier ones. The choices are kept nowhere but in the page's controllers and
 * buttons, which are read when the picture is asked for.
 */
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Asks what picture of the view is to be shared, and leads to those that were.</summary>
internal static class SharePage
{
    public static void Fill(UiComponent page, HostScreens screens)
    {
        foreach (var usual in (string[])["still", "midS", "midQ", "rotateX"]) page.Require<UiButton>(usual).Click();
        page.Require<UiButton>("takePicture").OnClick.Add(() =>
        {
            // Worked out before the page closes. Only a moving picture carries settings; any other
            // kind sends "PictureShare" with empty data.
            var (command, data) = Chosen(page, "Kind") == "moving" ? ("genGif", Json.Write(Settings(page))) : ("PictureShare", "");
            screens.Close();
            screens.Host.Command(command, data);
        });
        var kept = page.Require<UiComponent>("kept");
        // Looked up once while the page is filled, so a folder that appears later doesn't show
        // until the next Fill.
        kept.Visible = Directory.Exists(SharedPictures.Folder);
        kept.Require<UiText>("folder").Text = SharedPictures.Folder;
        kept.Require<UiButton>("openFolder").OnClick.Add(() => screens.ShowFile(SharedPictures.Folder));
    }

    private static JObject Settings(UiComponent page) => new()
    {
        ["quality"] = Chosen(page, "quality"),
        ["speed"] = Chosen(page, "speed"),
        ["loopType"] = page.Require<UiButton>("pingpong").Selected ? "pingpong" : "loop",
        ["direction"] = Chosen(page, "direction"),
    };

    private static string Chosen(UiComponent page, string controller) => page.RequireController(controller).SelectedPage;
}
