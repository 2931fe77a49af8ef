using Osmer.Ui;

namespace Osmer.AugmentedReality;

/// <summary>Makes the panels that lie over the camera's picture; each anew when it is shown, so that it has the present language.</summary>
internal static class Overlays
{
    public static UiComponent Show(string item, int order)
    {
        var made = UIManager.Ui.Packages.Create("AR", item);
        made.SortingOrder = order;
        UIManager.Ui.Panels.Root.AddChild(made);
        return made;
    }
}
