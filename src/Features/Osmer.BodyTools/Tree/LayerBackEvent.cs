namespace Osmer.BodyTools;

/// <summary>The parts that one press in the layer tree has shown or hidden.</summary>
public sealed record LayerBackEvent(bool IsShow, List<string> ModelList);
