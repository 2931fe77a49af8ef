namespace Osmer.Viewer.Models;

/// <summary>Stands on the root of a set: when the set comes, it lists the set's parts and hides them.</summary>
public sealed class ADDModelANDcollider : Component
{
    private bool isListed;

    /// <summary>At once, for whoever needs the list of a set that comes unseen, below another page.</summary>
    public void List()
    {
        if (isListed) return;
        isListed = true;
        var models = Entity.GetAllInChildren<Model>(includeInactive: true).ToArray();
        var data = Entity.GetOrAdd<BlueformData>();
        data.models = models;
        data.name = Array.ConvertAll(models, model => model.Entity.Name);
        foreach (var model in models) model.Entity.SetActive(false);
    }

    protected override void OnCreated() => List();
}
