using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.BodyTools;

/// <summary>The layer tree as it comes with the program.</summary>
internal static class LayerTreeFile
{
    private const int FailureText = 2400;

    /// <summary>The root; nothing when the file can't be read, and the user hears of that.</summary>
    public static LayerInfo? Read(ILayerTree owner)
    {
        var file = Path.Combine(ViewerContext.Current.Files.Packaged, "Resources", "NewLayerData.json");
        try
        {
            return new LayerInfo(JToken.Parse(OrdinaryFile.ReadAllText(file)), owner);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException or InvalidDataException)
        {
            EngineLog.Error($"The layer tree '{file}' can't be read: {error.Message}");
            UIManager.ShowAlertModule(UIManager.IsHorizontal, MultiLanguageSystem.Instance.GetTxtContent(FailureText));
            return null;
        }
    }
}
