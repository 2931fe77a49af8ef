using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Shows pixels of the engine on a panel: a screenshot, a frame of a camera or video.</summary>
public class PanelRawImage : PanelPart
{
    private Picture? picture;

    public Picture? Picture
    {
        get => picture;
        set
        {
            picture = value;
            (Drawn.Picture as Photo)?.Dispose();
            Drawn.Picture = value is null ? null : Photo.FromPicture(value);
        }
    }

    public UiImage Drawn => (UiImage)Node;

    protected override void OnDestroyed() => Picture = null;

    protected override UiObject MakeNode() => new UiImage { Fit = PictureFit.Stretch };
}
