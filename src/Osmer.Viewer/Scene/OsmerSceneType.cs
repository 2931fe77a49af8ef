namespace Osmer.Viewer.Scene;

/// <summary>Whether a scene was made from a view row.</summary>
public enum OsmerSceneType
{
    NoModels,
    Models,
}
