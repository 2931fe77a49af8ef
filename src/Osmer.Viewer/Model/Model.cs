namespace Osmer.Viewer.Models;

/// <summary>A part of the body that can be shown, hidden and coloured on its own.</summary>
public sealed class Model : Component
{
    /// <summary>The part is shown.</summary>
    public bool isActive { get; private set; }

    /// <summary>A cut copy that stands in for the whole part.</summary>
    public bool isCut { get; set; }

    public ModelStateDefine GetModelState() => new(isActive, false, false);

    public void SetModelState(ModelStateDefine state)
    {
        if (!state.IsEmpty()) ApplyModel(state.IsVisible ? ModelOperaType.Display : ModelOperaType.Hide);
    }

    public void ApplyModel(ModelOperaType operation) => isActive = operation switch
    {
        ModelOperaType.Display or ModelOperaType.Highlight or ModelOperaType.Transparent => true,
        ModelOperaType.Hide => false,
        _ => isActive,
    };

    public void resetState() => ApplyModel(ModelOperaType.Display);
}
