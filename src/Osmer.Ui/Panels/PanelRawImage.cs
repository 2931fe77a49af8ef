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
            var old = Drawn.Picture as Photo;
            Drawn.Picture = value is null ? null : Photo.FromPicture(value);
            // Only now: the image still asks the old one for its size.
            old?.Dispose();
        }
    }

    public UiImage Drawn => (UiImage)Node;

    protected override void OnDestroyed() => Picture = null;

    protected override UiObject MakeNode() => new UiImage { Fit = PictureFit.Stretch };
}
