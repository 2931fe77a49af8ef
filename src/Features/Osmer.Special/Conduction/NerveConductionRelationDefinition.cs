namespace Osmer.Special;

/// <summary>The view that belongs to an item in the menu of one of the host's videos, with the parts and the camera to begin with.</summary>
public sealed record NerveConductionRelationDefinition(
    int nerveConductionId, string nerveConductionVideoNo, string nounNo, string nerveConductionStageTime, string cameraParams, string showModelList,
    string menuName, string menuType);
