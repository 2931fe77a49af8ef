namespace Osmer.Viewer.Models;

/// <summary>Stands on the root of a set: when the set appears, it lists the set's parts and hides them.</summary>
public sealed class ADDModelANDcollider : Component
{
    protected override void OnCreated()
    {
        var models = Entity.GetAllInChildren<Model>(includeInactive: true).ToArray();
        var data = Entity.GetOrAdd<BlueformData>();
        data.models = models;
        data.name = Array.ConvertAll(models, model => model.Entity.Name);
        foreach (var model in models) model.Entity.SetActive(false);
    }
}
