namespace Osmer.Special;

/// <summary>The menu of the landmarks under the name that the skin's areas have for it. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class PSJMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BZJGMenuFunction(mv, fid, defaultEventActive);
