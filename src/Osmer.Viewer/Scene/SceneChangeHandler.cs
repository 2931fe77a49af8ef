namespace Osmer.Viewer.Scene;

/// <summary>A start-up step that only notes that it was reached.</summary>
[Offered]
public sealed class SceneChangeHandler
{
    public bool skipSceneJump { get; set; }

    public bool isComplete { get; private set; }

    public void Invoke() => isComplete = true;
}
