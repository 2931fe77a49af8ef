namespace Osmer.Viewer.Ui;

/// <summary>The viewer's own entry for speech. It stays silent: speaking is the host's work.</summary>
[Offered]
public sealed class SpeechSynthesisCtrl
{
    public static SpeechSynthesisCtrl Instance => ViewerContext.Current.Shared<SpeechSynthesisCtrl>();

    public void Speak(string text)
    {
    }

    public IEnumerator<Step?> SpeakSync(string text)
    {
        yield return null;
    }
}
