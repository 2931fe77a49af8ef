namespace Osmer.Viewer.Models;

/// <summary>Adds to the shared data what only the viewer knows, since the core knows no parts.</summary>
public static class CutModels
{
    extension(PublicData shared)
    {
        /// <summary>The parts that cut copies stand in for at the moment.</summary>
        public List<CutModelClass> CutedModelsList => ViewerContext.Current.Shared<List<CutModelClass>>();
    }
}
