using System.Numerics;

namespace Osmer.Teaching;

/// <summary>Asks the host for the settings of a moving picture, and records one of a view without a scene.</summary>
public sealed class GIFControllerSetting
{
    private static readonly Colour[] blackAndGreyColors = [Colour.FromHex("1D3B33"), Colour.FromHex("2F7562")];
    private static readonly Colour[] whiteColors = [Colour.FromHex("DBF0EA"), Colour.FromHex("8FD3C1")];

    private CanvasGIFProcessEnitity? canvas;

    public static GIFControllerSetting instance => ViewerContext.Current.Shared<GIFControllerSetting>();

    /// <summary>Of the progress ring, for the theme in which the host was asked last.</summary>
    public Colour[]? currentRampColors { get; private set; }

    /// <summary>The recording that was begun last; its own settings can be changed until the next frame.</summary>
    public RecordGIF? initRecord { get; private set; }

    public bool isGif => initRecord is { gameEnd: false };

    public bool IsPaused => initRecord is { gameEnd: false, IsPaused: true };

    public void StartShowRNGIFSettingUI()
    {
        VexaMessageManager.Instance?.SendMessageToRn(nameof(StartShowRNGIFSettingUI));
        currentRampColors = ThemeController.instance.runTimeThemeConfig.themeType switch
        {
            ThemeType.Null => currentRampColors,
            ThemeType.WhiteH or ThemeType.WhiteV => whiteColors,
            _ => blackAndGreyColors,
        };
    }

    public void GenGif(string settings)
    {
        if (isGif || FrontView.Current is not { } view) return;
        canvas ??= CanvasGIFProcessEnitity.Create();
        initRecord = RecordGIF.Start(settings, canvas.Progress, () =>
        {
            var beforeRecordCameraParams = view.Pose;
            canvas.Progress.Colours = currentRampColors;
            canvas.Entity.SetActive(true);
            return new GifStage(view.Body, view.Body.Position, Quaternion.Identity, UIManager.IsHorizontal, () =>
            {
                view.Pose = beforeRecordCameraParams;
                canvas.Hide();
            });
        });
    }

    /// <summary>A sub view takes the body for a while.</summary>
    public void Pause() => initRecord?.Pause();

    /// <summary>Ends a recording whose view goes.</summary>
    public void Stop() => initRecord?.End();
}
