/*
 * Holds a fixed array of markers with one shown flag and the name of the selected one. A change of
 * the flag goes through Display, which applies it together with the limb rule and then unlights
 * the markers. Select and UnSelect find a marker by its entity name, and the first match counts.
 */
namespace Osmer.Acupuncture;

/// <summary>Shows or hides one set of markers, and lights the one that was picked.</summary>
public abstract class MarkerManager
{
    private readonly Entity[] markers;

    protected MarkerManager(ACUModelView mv, Entity[] markers)
    {
        modelView = mv;
        this.markers = markers;
        // Asks the view's LineManager for the faded limb, so that must exist by now; IsShow is
        // still false, so the markers start hidden.
        Display();
    }

    public int Count => markers.Length;

    public bool IsShow { get; private set; }

    protected ACUModelView modelView { get; }

    protected string Selected { get; private set; } = "";

    public void Display()
    {
        FollowLimbs();
        foreach (var marker in markers) marker.Get<ModelBtoHigh>()?.BecomeNormal();
    }

    /// <summary>What marks a limb goes while one looks through that: it would seem to measure what lies behind.</summary>
    public void FollowLimbs()
    {
        var faded = modelView.LineManager.FadedLimb();
        foreach (var marker in markers) marker.SetActive(IsShow && marker.Parent?.Tag != faded);
    }

    [Offered]
    public void Show() => SetShown(true);

    public void Hide() => SetShown(false);

    public void SetShown(bool isShown)
    {
        IsShow = isShown;
        Display();
    }

    public void Reset()
    {
        Hide();
        Selected = "";
    }

    public void SetClickEnable(bool isActive)
    {
        foreach (var collider in markers.SelectMany(marker => marker.GetAll<MeshCollider>())) collider.Enabled = isActive;
    }

    public void Select(string goName)
    {
        // An unknown name leaves the old selection lit. The old one goes dark first, so picking
        // the same marker again ends lit.
        if (LightOf(goName) is not { } light) return;
        UnSelect(Selected);
        light.BecomeHight();
        Selected = goName;
    }

    public void UnSelect(string goName) => LightOf(goName)?.BecomeNormal();

    private ModelBtoHigh? LightOf(string name) => Array.Find(markers, marker => marker.Name == name)?.Get<ModelBtoHigh>();
}
