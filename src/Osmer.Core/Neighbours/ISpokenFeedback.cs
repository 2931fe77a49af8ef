using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>Says aloud what a pressed button did.</summary>
public interface ISpokenFeedback
{
    void OnVoiceSendHandle(string message, JObject? data, string extra, bool ignoreClickButton)
    {
    }
}
