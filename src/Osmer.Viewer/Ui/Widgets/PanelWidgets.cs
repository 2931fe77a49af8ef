/*
 * Register ties names used in panel files to factories that put the matching component on an
 * entity. Add uses the type's own name and ignores the word that comes with it; components that
 * need a setting are registered with a factory of their own. The last two are whole panels and go
 * to PanelClasses instead.
 */
using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Lets the files of panels ask for the viewer's own controls.</summary>
public static class PanelWidgets
{
    public static void Register(UiPanels panels)
    {
        Add<UIDropdown>(panels);
        panels.Register("Dropdown", (entity, _) => entity.AddComponent(new UIDropdown { listName = UIDropdown.PlainListName }));
        Add<DropDownClick>(panels);
        Add<CreateToggleGroup>(panels);
        panels.Register(nameof(UIToggleGroup), (entity, word) => entity.AddComponent(new UIToggleGroup { allowSwitchOff = word == "allowSwitchOff" }));
        // The group is looked up once, when the toggle is made, so it must already be there.
        panels.Register(nameof(UIToggle), (entity, _) => entity.AddComponent<UIToggle>().group = entity.GetInParents<UIToggleGroup>());
        Add<UIToggleManager>(panels);
        // Only the word "1" gives direction 1; any other gives 0.
        panels.Register(nameof(ChangeInputFieldCursor), (entity, word) => entity.AddComponent(new ChangeInputFieldCursor { direction = word == "1" ? 1 : 0 }));
        Add<UIDrag>(panels);
        Add<LeftDownButton>(panels);
        Add<RightUpButton>(panels);
        Add<EnterMutiClick>(panels);
        Add<GroupNestContentSizeFitter>(panels);
        PanelClasses.Current.Add<ProgressPanelH>();
        PanelClasses.Current.Add<BackBtnPanel>();
    }

    private static void Add<T>(UiPanels panels) where T : Component, new() => panels.Register(typeof(T).Name, (entity, _) => entity.AddComponent<T>());
}
