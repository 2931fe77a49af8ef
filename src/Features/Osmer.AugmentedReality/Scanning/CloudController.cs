using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>Takes what a server has recognised; a film that belongs to it plays on the printed picture. It is for a server that recognises pictures or keeps levels.</summary>
[Offered]
public sealed class CloudController : Component
{
    /// <summary>1 when the last result is a model, else 0.</summary>
    public int targetModel { get; private set; }

    /// <summary>A disc that is seen until the film is.</summary>
    public Entity? videoLoadObj { get; private set; }

    public void OnSuccess(CloudResult result) => targetModel = result is { VideoUrl: "", Metadata: not "" } ? 1 : 0;

    public ImageTarget SetCloudVideoComponent(Entity markerTarget, Entity videoPlayTarget, string markerName, string videoURL)
    {
        var disc = videoLoadObj = new Entity(World, "videoLoading", markerTarget);
        disc.Transform.LocalScale = new Vector3(0.4f, 0.0001f, 0.4f);
        disc.AddComponent(new MeshDrawing { Mesh = MeshShapes.Ball(), Surface = Surface.Unlit });
        videoPlayTarget.AddComponent(new LoopingFilm(videoURL, () => disc.SetActive(false)));
        return markerTarget.AddComponent(new ImageTarget { PicturePath = markerName });
    }
}
