using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Puts pictures from a server into the objects of panels.</summary>
public static class WebPictures
{
    extension(HttpHelper)
    {
        /// <summary>Shows the object when its picture has come; the callback hears whether it has.</summary>
        public static void LoadImageByHttp(PanelImage img, string url, Action<bool>? complete) => Tick.StartTasklingInvoke(HttpHelper.IELoadImageByHttp(img, url, complete));

        public static IEnumerator<Step?> IELoadImageByHttp(PanelImage img, string url, Action<bool>? complete) => HttpHelper.IELoadTextureByHttp(url, texture =>
        {
            if (img.IsGone()) return;
            if (texture?.Picture is { } picture)
            {
                img.Picture = Photo.FromPicture(picture);
                img.Entity.SetActive(true);
            }

            complete?.Invoke(texture is not null);
        });
    }
}
