using Osmer.Ui;

namespace Osmer.AugmentedReality;

/// <summary>
/// For developers: two buttons that make pictures known to the camera while the viewer runs, and take the last one away.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
/// <param name="Image">The names of pictures in the folder of the cards.</param>
public sealed class AddImageTarget(IReadOnlyList<string> Image) : Component
{
    private UiComponent buttons = null!;

    public string markerName { get; private set; } = "";

    /// <summary>The picture that the next press names.</summary>
    public int Num { get; private set; }

    public void AddTarget(int index)
    {
        foreach (var picture in Image)
        {
            new Entity(World, picture, Entity).AddComponent<ImageTargetBehaviour>().PicturePath = markerName = picture + ".JPG";
            EngineLog.Write("添加成功");
        }
    }

    protected override void OnCreated()
    {
        buttons = Overlays.Show("Targets", PanelCanvas.AlertOrder - 1);
        buttons.Require<UiButton>("add").OnClick.Add(AddNext);
        buttons.Require<UiButton>("clear").OnClick.Add(() => CardShelf.Current.Remove(Path.Combine(CardShelf.Folder, markerName)));
        AddTarget(0);
    }

    protected override void OnDestroyed() => buttons.Dispose();

    private void AddNext()
    {
        if (Image.Count == 0) return;
        EngineLog.Write(Image[Num]);
        AddTarget(Num);
        Num = (Num + 1) % Image.Count;
    }
}
