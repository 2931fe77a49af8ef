namespace Osmer.Core;

/// <summary>The little figure that tells which part is selected.</summary>
public interface ILittleMap
{
    void ResetMaterials()
    {
    }

    /// <summary>Shows the figure in a view without a scene, or hides it.</summary>
    void SetLittleMapState(bool active)
    {
    }

    /// <summary>Lights the regions of what is selected in the registry.</summary>
    void RefrashLittleMap()
    {
    }
}
