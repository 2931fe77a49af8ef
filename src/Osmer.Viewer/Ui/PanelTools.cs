using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Adds to the shared tools those that work on panels, which the core doesn't know.</summary>
public static class PanelTools
{
    private const float GreyGround = 128 / 255f, GreyIcon = 77 / 255f;

    extension(PublicTools)
    {
        /// <summary>Whether the one holds the other, however deep; the root of all pages holds nothing in this sense.</summary>
        [Offered]
        public static bool IsEntitaFather(UiObject father, UiObject child) =>
            child.Parent is { } parent && parent != UIManager.Ui.Pages && (parent == father || PublicTools.IsEntitaFather(father, parent));

        [Offered]
        public static void UpdateTransformLayout(PanelRect rect) => rect.StartRoutine(LayOutAtEndOfFrame(rect));

        [Offered]
        public static void DisableBtnColor(Entity ground, Entity icon, Entity border) => SetGrey(true, (ground, GreyGround), (icon, GreyIcon), (border, GreyIcon));

        [Offered]
        public static void EnableBtnColor(Entity ground, Entity icon, Entity border) => SetGrey(false, (ground, 1), (icon, 1), (border, 1));

        [Offered]
        public static void SetBtnState(PanelImage image, UiPicture picture) => image.Picture = picture;

        /// <summary>Gives the image the shape of its picture; the picture's longer side keeps the length that it had.</summary>
        [Offered]
        public static void SetNativeSize(PanelImage image)
        {
            if (image.Picture is not { } picture) return;
            var rect = PanelRect.Of(image.Entity);
            var scale = picture.Width > picture.Height ? rect.Width / picture.Width : rect.Height / picture.Height;
            rect.SizeDelta += new Vector2(picture.Width, picture.Height) * scale - rect.Size;
        }
    }

    private static IEnumerator<Step?> LayOutAtEndOfFrame(PanelRect rect)
    {
        yield return Step.AfterFrame;
        rect.LayoutNow();
    }

    /// <summary>By the alpha of the objects, so that their colours go on following the theme.</summary>
    private static void SetGrey(bool isGrey, params (Entity Part, float Alpha)[] parts)
    {
        foreach (var (part, alpha) in parts)
        {
            PanelRect.Of(part).Node.Alpha = alpha;
            part.Get<ThemeInitSprite>()?.IsDisable = isGrey;
        }
    }
}
