namespace Osmer.Special;

/// <summary>Stands on the set of the trigger points and switches their groups; the last child of each is its pain area.</summary>
public sealed class cfdModelList : Component
{
    public const string SetName = "CFD-TONGQU";

    /// <summary>Made when it is first asked for, for the set may have come unseen, below another page.</summary>
    public List<Entity> cfdModel => field ??= Arrange();

    public Entity? Find(string number) => cfdModel.Find(group => group.Name == number);

    /// <summary>A group that is shown later shows its pain area.</summary>
    public void HideAll()
    {
        foreach (var group in cfdModel)
        {
            group.SetActive(false);
            group.Children[^1].SetActive(true);
        }
    }

    public void Show(string number, bool withPain)
    {
        if (Find(number) is not { } group) return;
        group.SetActive(true);
        group.Children[^1].SetActive(withPain);
    }

    private List<Entity> Arrange()
    {
        var byPieces = (Entity.Get<BlueformData>()?.models ?? []).Select(part => part.Entity).ToLookup(part => part.Name.Split('_').Length);
        return new cfdModelCHANGE([.. byPieces[2]], [.. byPieces[3]]).Arrange(Entity);
    }
}
