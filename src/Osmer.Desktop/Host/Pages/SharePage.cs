using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Desktop.Host;

/// <summary>Asks what picture of the view is to be shared, and says where a moving one lies.</summary>
internal static class SharePage
{
    private const int SavedText = 5405;

    public static void Fill(UiComponent page, HostScreens screens)
    {
        foreach (var usual in (string[])["still", "midS", "midQ", "rotateX"]) page.Require<UiButton>(usual).Click();
        page.Require<UiButton>("takePicture").OnClick.Add(() =>
        {
            var (command, data) = Chosen(page, "Kind") == "moving" ? ("genGif", Json.Write(Settings(page))) : ("PictureShare", "");
            screens.Close();
            screens.Host.Command(command, data);
        });
    }

    public static void Hear(HostMessage message)
    {
        if (message is { FromViewer: true, Name: "gifOk" } && (string?)Json.ParseObject(message.Data)?["saveUrl"] is { } coded)
            Tell.Lies(SavedText, Json.Read<string>(HexText.Decode(coded)) ?? "");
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
