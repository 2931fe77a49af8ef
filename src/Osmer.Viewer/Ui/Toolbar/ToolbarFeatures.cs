using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>What features bring to the main toolbar, each in its entry. A button whose feature isn't there is grey.</summary>
public sealed class ToolbarFeatures
{
    private const string TriggerPoints = "CFD";

    public static ToolbarFeatures Current => ViewerContext.Current.Shared<ToolbarFeatures>();

    /// <summary>What the buttons do.</summary>
    public Dictionary<MainTool, Action> Tools { get; } = [];

    public IPens? Pens { get; set; }

    public IStructureMessages? Messages { get; set; }

    /// <summary>Split mode in the views without a scene.</summary>
    public IPulledParts? Pull { get; set; }

    /// <summary>By the type of a view without a scene: puts its module's own interface and picking aside for brush mode (false), or back (true).</summary>
    public Dictionary<string, Action<bool>> MainSceneUi { get; } = [];

    /// <summary>The same by the type of a sub view.</summary>
    public Dictionary<string, Action<bool>> SubSceneUi { get; } = [];

    /// <summary>By the type of a view without a scene: leaves its module's mode before reset loads the view again.</summary>
    public Dictionary<string, Action> MainSceneResets { get; } = [];

    /// <summary>By the type of a sub view: what reset does there.</summary>
    public Dictionary<string, Action> SubSceneResets { get; } = [];

    /// <summary>What reset does in every view without a scene.</summary>
    public List<Action> Resets { get; } = [];

    /// <summary>Ends whatever uses the device's camera, with a scene or without.</summary>
    public Action EndAR { get; set; } = () => { };

    /// <summary>Whether the right menu has taken all its layers away.</summary>
    public Func<bool> AreAllLayersOff { get; set; } = () => false;

    /// <summary>Whether the tree of layers has taken the toolbar's place.</summary>
    public Func<bool> IsTreeOpen { get; set; } = () => false;

    /// <summary>The search is the host's, not the viewer's own.</summary>
    internal static bool HostSearches => InitConfigHandler.currApp != business.anatomy || PublicData.instance?.vevaNoun?.sceneType == TriggerPoints;

    /// <summary>Runs a tool, or tells the user that it is still to come; whether it ran.</summary>
    public bool Run(MainTool tool)
    {
        var isThere = Tools.TryGetValue(tool, out var run);
        (run ?? SceneFeatures.TellMissing)();
        return isThere;
    }
}
