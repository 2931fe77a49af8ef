using Osmer.Viewer.Scene;

namespace Osmer.Viewer;

/// <summary>Puts the features that are built into the places where the core looks for them; call it before the start.</summary>
public static class Features
{
    public static void PlugIn(Neighbours neighbours)
    {
        neighbours.Scenes = SceneManagement.instance;
    }
}
