/*
 * Gives commands as the host does and checks the answers, the stack of scenes and the
 * surroundings. Each test builds its own fixture, whose base scene AAAAAA lies at the bottom of
 * the stack and stays there throughout. Frames are run after a scene is added, so that it has
 * started before the next command arrives.
 */
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Scene;

public class SceneCommandTests
{
    [Fact]
    public void Going_back_leaves_the_last_scene_to_the_host()
    {
        using var fixture = new SceneFixture();
        Assert.Equal("exit", fixture.Command("back"));

        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        // With only A above the base, the viewer tells the host but keeps A on the stack; HomeBack
        // is what removes it. With B above A, the same command takes B away itself and answers
        // without BackHome.
        Assert.Equal("BackHome exit", fixture.Command("back"));
        Assert.Equal("AAAAAA A", fixture.Stack);

        fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();
        Assert.Equal("exit", fixture.Command("back"));
        Assert.Equal("AAAAAA A", fixture.Stack);

        Assert.Equal("", fixture.Command("HomeBack"));
        Assert.Equal("AAAAAA", fixture.Stack);
    }

    [Fact]
    public void Going_home_leaves_every_scene()
    {
        using var fixture = new SceneFixture();
        fixture.Add("A", AddScentType.Overlay);
        fixture.Settle();
        fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();
        fixture.Command("CloseCurrentScene");
        Assert.Equal("AAAAAA A", fixture.Stack);

        // B is put back because CloseCurrentScene took only the top scene. HomeBack then has two
        // scenes to clear at once.
        fixture.Add("B", AddScentType.Overlay);
        fixture.Settle();
        fixture.Command("HomeBack");
        Assert.Equal("AAAAAA", fixture.Stack);
    }

    [Fact]
    public void Going_back_over_a_sub_view_leaves_that_first()
    {
        using var fixture = new SceneFixture();
        var left = false;
        SceneCommands.SubSceneExits["AR"] = () => left = true;
        fixture.Scenes.SetCurrentSubScene("AR001", "AR");
        Assert.Equal("backSubSceneComplete", fixture.Command("back"));
        // The host is told the kind of the sub view, AR, not its number AR001. The same kind is
        // the key under which the exit action is found.
        Assert.Equal("AR", (string?)fixture.Host.Messages[0]["data"]!["value"]);
        Assert.True(left);
    }

    [Theory]
    [InlineData("SetBgBlack", 26, "BlackV")]
    [InlineData("SetBgGray", 50, "GreyV")]
    [InlineData("SetBgWhite", 255, "WhiteV")]
    public void The_host_sets_the_background_and_with_it_the_theme(string command, int shade, string theme)
    {
        using var fixture = new SceneFixture();
        var ui = new Themes();
        fixture.Viewer.Context.Neighbours.Ui = ui;
        // The camera carries the main tag and exists before the setting component is added, as
        // does the light in the next test.
        var camera = new Entity(fixture.Viewer.World, "Camera") { Tag = Camera.MainTag }.AddComponent<Camera>();
        fixture.Viewer.Root.AddComponent<SceneEvenrimentSetting>();
        fixture.Command(command);
        Assert.Equal(shade, MathF.Round(camera.ClearColour.R * 255));
        Assert.Equal(theme, ui.Theme);
    }

    /// <summary>
    /// Steps are held between 1 and 10, so -5 counts as 1 and 25 as 10. Brightness rises evenly
    /// from 0.7 to 1 in between: step 4 gives 0.7 + 3 * 0.3 / 9 = 0.8.
    /// </summary>
    [Theory]
    [InlineData("-5", 0.7f)]
    [InlineData("1", 0.7f)]
    [InlineData("4", 0.8f)]
    [InlineData("10", 1f)]
    [InlineData("25", 1f)]
    public void The_light_has_ten_steps(string step, float brightness)
    {
        using var fixture = new SceneFixture();
        var light = new Entity(fixture.Viewer.World, "Directional Light").AddComponent<DirectionalLight>();
        fixture.Viewer.Root.AddComponent<SceneEvenrimentSetting>();
        fixture.Command("SetLightValue", step);
        Assert.Equal(brightness, light.Colour.G, 4);
    }

    private sealed class Themes : IUserInterface
    {
        public string? Theme { get; private set; }

        public void SetThemeData(string name) => Theme = name;
    }
}
