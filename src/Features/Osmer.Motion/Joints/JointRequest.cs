namespace Osmer.Motion;

/// <summary>Asks for the page of one joint in one stage of a movement. Its number alone opens it as a movement of its own.</summary>
public sealed record JointRequest(string Joint);
