using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Ui;

/// <summary>What tells about the selected structure in views without a scene, as far as the pick and the hide-and-fade panel ask it.</summary>
public interface IStructureMessages
{
    /// <summary>The last selection message; nothing while nothing is selected.</summary>
    JObject? message_data { get; }

    bool IsForbidHide { set; }

    /// <summary>Off, a structure is only named in passing: for modules whose own panel has the place.</summary>
    void SetEnable(bool enable)
    {
    }

    void ShowModelMessage(JObject? message_data);

    /// <summary>Tells about a group of structures that is selected as a whole.</summary>
    void ShowGroup(ResModelParentDefinition group);

    /// <summary>Makes room for the list of several, where that stands in the panel.</summary>
    void ShowSeveral();

    /// <summary>The panel may be shown at all. Modules that tell of a part themselves keep it away.</summary>
    bool Active { get; }

    /// <summary>Allows its panel, or keeps it away.</summary>
    void SetActive(bool active);

    void HidePanelWithForbidHideState();

    /// <summary>Puts the panel away until <see cref="RevertPanelWithData"/>.</summary>
    void HidePanelWithData();

    void RevertPanelWithData();
}
