namespace Osmer.Viewer.Models;

/// <summary>
/// Lists the parts of a template in its <see cref="BlueformData"/> before its first frame.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class SHOUJI : Component
{
    protected override void OnFirstFrame()
    {
        var data = Entity.GetOrAdd<BlueformData>();
        data.models = [.. Entity.GetAllInChildren<Model>()];
        data.name = Array.ConvertAll(data.models, part => part.Entity.Name);
    }
}
