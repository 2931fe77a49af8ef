namespace Osmer.Module;

/// <summary>A level of the challenge.</summary>
public sealed class challengeTollgate
{
    public const string TrainingMode = "TrainingMode", StageMode = "StageMode";

    /// <summary>The model type in which parts are asked for; "BZ" asks for landmarks and "JG" for structures of bones.</summary>
    public const string Models = "MODELS";

    public string viewNo = "";

    /// <summary>The mode: training, or a stage against the clock.</summary>
    public string tollgateSortType = "";

    public string modelType = "";

    public string cameraParams = "";

    /// <summary>The level's number.</summary>
    public int? tollgateSort;
}
