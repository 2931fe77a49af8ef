namespace Osmer.Viewer.Scene;

/// <summary>A view on its way to the stack of scenes.</summary>
public class SceneStartup(string noun, AddScentType addType)
{
    public string Noun => noun;

    public AddScentType AddType => addType;

    public StartupState State { get; set; }

    /// <summary>None until it is made.</summary>
    public BaseOsmerScene? Scene { get; set; }

    public virtual void GiveUp() => Scene?.Exit();
}
