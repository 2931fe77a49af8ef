namespace Osmer.Core;

/// <summary>The little figure that tells which part is selected.</summary>
public interface ILittleMap
{
    /// <summary>Takes the figure to its place in the landscape layout.</summary>
    void SetLittleMapHorzontal()
    {
    }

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

    /// <summary>Shows or hides the figure with the regions that a snapshot stored.</summary>
    void SetLittleMapState(bool active, IReadOnlyList<string>? names)
    {
    }

    /// <summary>The names of the regions that are lit.</summary>
    List<string> GetLittleMapState() => [];

    /// <summary>Turns the figure as the body stands.</summary>
    void SynchronousLittleModel()
    {
    }
}
