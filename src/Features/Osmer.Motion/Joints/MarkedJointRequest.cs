namespace Osmer.Motion;

/// <summary>Asks for the joint whose marker was tapped on the skeleton. Its number alone shows the marker too.</summary>
public sealed record MarkedJointRequest(string Joint);
