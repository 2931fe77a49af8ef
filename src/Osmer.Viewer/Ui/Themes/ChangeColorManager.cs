using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Colours the components of a scene by their tags, and remembers the state that each button was given.</summary>
public sealed class ChangeColorManager
{
    private readonly Dictionary<UiObject, ButtonSate> StatusGobjectList = [];

    /// <summary>Applies the tags of a component and of everything below it.</summary>
    public void ChangeColor(UiComponent? component)
    {
        if (component is null) return;
        ChangeColor((UiObject)component);
        foreach (var child in component.Children)
        {
            if (child is UiComponent below) ChangeColor(below);
            else ChangeColor(child);
        }
    }

    public void ChangeColor(UiObject? gObject)
    {
        if (gObject is null || ColourTag.Read(gObject.Tag) is not { } tag) return;
        if (tag.Kind == ColourTag.Fixed) GComponentUtil.SetChangeColor(gObject, ColourTag.Number(tag.Value));
        // A button that was given no state shows its own: a selected one stays selected.
        else if (tag.Kind == ColourTag.Button && gObject is UiComponent button && (button is not UiButton || StatusGobjectList.ContainsKey(button)))
            GComponentUtil.SetButtonColor(button, GetStatus(button));
    }

    public ButtonSate GetStatus(UiComponent component) => StatusGobjectList.GetValueOrDefault(component);

    public void SetButtonColor(UiComponent gComponent, ButtonSate state)
    {
        GComponentUtil.SetButtonColor(gComponent, state);
        StatusGobjectList[gComponent] = state;
    }
}
