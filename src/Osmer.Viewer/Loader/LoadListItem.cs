using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>One asset to load for one user.</summary>
public sealed class LoadListItem
{
    public LOAD_FLAG flag { get; set; }

    public string assetName { get; set; } = "";

    /// <summary>What the instance hangs under when the item has no view.</summary>
    public Entity? parent { get; set; }

    /// <summary>For a cut piece: the number that follows its name in the cut list.</summary>
    public int location { get; set; }

    public int resident { get; set; }

    /// <summary>The number of the view that asked for the item.</summary>
    public string loaded_scene { get; set; } = "";

    /// <summary>The instance, once it is there.</summary>
    public Entity? entita { get; set; }

    /// <summary>"blueform" for a packaged set, "ab" for a downloaded one, "fbx" for a model file.</summary>
    public string type { get; set; } = "blueform";

    public string loadPath { get; set; } = "";

    /// <summary>Made by a model view.</summary>
    public bool IsNewFramework { get; set; }

    /// <summary>The last item of its scene's request.</summary>
    public bool IsLastOne { get; private set; }

    public BaseModelView? modelView { get; set; }

    /// <summary>The hold on the set that the instance was made of.</summary>
    public PartSetHandle? loadHandle { get; set; }

    /// <summary>The object that the instance hangs under: the view's, or the common one.</summary>
    internal Entity? Place => modelView?.ModelOperatorHandle?.modelParent ?? parent;

    public void SetLastOne() => IsLastOne = true;

    [Offered]
    public bool IslastOneInQueue() => IsLastOne;

    public void SetLoadFlagEnd(bool emergency) => flag = emergency ? LOAD_FLAG.EMERGENCY_END : LOAD_FLAG.NORMAL_END;
}
