namespace Osmer.AugmentedReality;

/// <summary>Stands for a printed picture that the camera may find.</summary>
public class ImageTarget : Component
{
    /// <summary>Makes the picture known to the camera; a path that isn't a full one begins in the folder of the cards.</summary>
    public string PicturePath
    {
        get;
        set => CardShelf.Current.Add(Path.Combine(CardShelf.Folder, field = value));
    } = "";
}
