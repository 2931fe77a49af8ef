namespace Osmer.Special;

/// <summary>A joint that is examined by ultrasound; it is a view.</summary>
public sealed record JGCSDefinition(string nounNo, string nounName, string sceneType, string iconUrl)
{
    /// <summary>These views keep the address of their picture in the column of the camera's distance.</summary>
    public static JGCSDefinition Of(veva_noun view) => new(view.nounNo, view.nounName, view.sceneType, view.cameraDistance ?? "");
}
