using Osmer.Core;
using Osmer.Core.Languages;

namespace Osmer.Desktop.Host;

/// <summary>Says so when the viewer asks for something that this host can't do.</summary>
internal static class MissingServices
{
    private const float Seconds = 3;

    private static readonly Dictionary<string, int> Texts = new() { ["fayin"] = 1500, ["videoUrl"] = 1501, ["Feedback"] = 1502 };

    /// <summary>The messages that ask for them.</summary>
    public static IReadOnlyCollection<string> Names => Texts.Keys;

    public static void Tell(HostMessage message)
    {
        if (message.FromViewer && Texts.TryGetValue(message.Name, out var text))
            ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(text), Seconds);
    }
}
