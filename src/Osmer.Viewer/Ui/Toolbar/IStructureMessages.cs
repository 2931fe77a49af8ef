using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Ui;

/// <summary>What tells about the selected structure in views without a scene, as far as the hide-and-fade panel asks it.</summary>
public interface IStructureMessages
{
    /// <summary>The last selection message; nothing while nothing is selected.</summary>
    JObject? message_data { get; }

    bool IsForbidHide { set; }

    bool soloSubSceneLimitResetEvent { set; }

    /// <summary>Shows the selected structures alone.</summary>
    void OpenSubSceneMessage();
}
