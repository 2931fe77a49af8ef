namespace Osmer.Viewer.Ui;

/// <summary>Builds a row of toggles from a template and keeps exactly the chosen one on.</summary>
public class UIToggleManager : Component
{
    private UIToggle[]? toggles;
    private Action<UIToggle>? ToggleBtnChangedAction;

    public event Action? OnToggleIndexChangeEvent;

    public Entity? ToggleGroupParent { get; private set; }

    /// <summary>The template, normally inactive: the first toggle below, unless another is given.</summary>
    public UIToggle toggle
    {
        get => field ??= Entity.GetInChildren<UIToggle>(includeInactive: true) ?? throw new InvalidOperationException($"'{Entity}' has no toggle as its template.");
        set;
    }

    /// <summary>Where the toggles live: beside their template, unless told otherwise.</summary>
    public Entity toggleGroupTrans
    {
        get => field ??= toggle.Entity.Parent!;
        set;
    }

    public UIToggleGroup? uIToggleGroup { get; set; }

    public IReadOnlyList<UIToggle> Toggles => toggles ?? [];

    public void CreateUIToggleGroup(Entity? toggleGroupParent, IEnumerable<ToggleDefinition> toggleDatas, Action<UIToggle>? toggleBtnChangedAction)
    {
        ToggleGroupParent = toggleGroupParent;
        foreach (var old in FindToggles().Where(found => found != toggle))
        {
            old.RemoveAllListeners();
            old.group = null;
            AssetManagerForUIPanel.Destroy(old.Entity);
        }

        foreach (var definition in toggleDatas) Add(definition);
        toggles = FindToggles();
        ToggleBtnChangedAction = toggleBtnChangedAction;
    }

    /// <summary>Chooses a toggle, counted from 0, and tells nobody.</summary>
    public void ChangeToggle(int index)
    {
        if (toggles is null) return;
        var chosen = toggles[index];
        // The chosen one first: a group that lets none be off would turn the old one on again.
        chosen.SetIsOnWithoutNotify(true);
        foreach (var each in toggles)
        {
            each.SetIsOnWithoutNotify(each == chosen);
            each.ChangeValue();
        }
    }

    private void Add(ToggleDefinition definition)
    {
        var made = toggle.Entity.Clone(toggleGroupTrans).Get<UIToggle>()!;
        made.Entity.Name = made.Node.Name = definition.title;
        made.data = definition.data;
        made.text = definition.title;
        made.onValueChanged += OnToggleBtnChanged;
        made.Entity.SetActive(true);
    }

    /// <summary>Also while the panel is hidden.</summary>
    private UIToggle[] FindToggles() => [.. toggleGroupTrans.GetAllInChildren<UIToggle>(includeInactive: true).Where(found => found.Entity.ActiveSelf)];

    private void OnToggleBtnChanged(UIToggle changed)
    {
        osmer_log.error_log("OnToggleBtnChanged: " + changed.Entity.Name);
        ToggleBtnChangedAction?.Invoke(changed);
        OnToggleIndexChangeEvent?.Invoke();
        // The action may have built the row anew.
        if (Toggles.Contains(changed)) ChangeToggle((int)changed.data! - 1);
    }
}
