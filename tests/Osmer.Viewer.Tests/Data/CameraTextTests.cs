/*
 * Checks that camera_params gives back a camera text character for character and answers null for
 * text it can't use.
 */
namespace Osmer.Viewer.Tests.Data;

public class CameraTextTests
{
    /// <summary>
    /// The shortest text of the float nearest to 123456.789 is 123456.79, so the second row fails
    /// if digits get lost.
    /// </summary>
    [Theory]
    [InlineData("""{"parent_pos":{"x":0.0,"y":0.0,"z":-4.5},"parent_rot":{"x":0.0,"y":0.0,"z":0.0},"parent_scale":{"x":1.0,"y":1.0,"z":1.0},"child_pos":{"x":0.0,"y":0.0,"z":-4.5}}""")]
    [InlineData("""{"parent_pos":{"x":0.1234567,"y":123456.789,"z":-4.5},"parent_rot":{"x":359.999969,"y":0.0,"z":0.0},"parent_scale":{"x":1.0,"y":1.0,"z":1.0},"child_pos":{"x":0.0,"y":0.0,"z":-4.5}}""")]
    public void A_camera_text_survives_reading_and_writing(string text) => Assert.Equal(text, camera_params.Parse(text)!.ToString());

    [Theory]
    [InlineData("")]
    [InlineData("""{"camera_pos":{"x":0}}""")]
    [InlineData("broken{")]
    public void Other_camera_texts_are_refused(string text) => Assert.Null(camera_params.Parse(text));
}
