/*
 * Serves one window that is opened again for each new part. OpenWindowsView binds the add button
 * to that part and clears the list; a search fills it with views, and the add button passes the
 * ticked ones to ModelFileChanges.AddModelToView. The chosen state is a field that outlives an
 * opening, while the found rows don't. RefreshAdd must follow every change of the state or the
 * rows, as it alone decides whether adding is possible.
 */
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Finds the views that list a known part in a state, so that a new part can join them in that state.</summary>
internal sealed class ViewPicker
{
    private const string FoundRow = "ui://vzakpf3iqu5ip";

    private readonly UIGcomponentAgent window;
    private readonly UiComponent screen;
    private readonly UiList found;
    private readonly UiButton all;
    private readonly UiButton[] states;
    /// <summary>
    /// Null until a state button is clicked for the first time; afterwards it stays for later
    /// parts.
    /// </summary>
    private string? T_ModelState;

    public ViewPicker(UIGcomponentAgent window)
    {
        (this.window, screen) = (window, window.TargetPanel);
        (found, all) = (screen.Require<UiList>("n7"), screen.Require<UiButton>("n21"));
        states = [.. screen.Require<UiComponent>("n3").Children.OfType<UiButton>()];
        // Buttons and states are paired by position, so the order of the children in n3 must match
        // ModelStateList. Zip stops at the shorter of the two, leaving surplus buttons without a
        // handler.
        foreach (var (button, state) in states.Zip(UpdateDataTools.ModelStateList)) button.OnClick.Set(() => ComboBoxChanged(button, state));
        screen.Require<UiButton>("n5").OnClick.Set(FindResult);
        screen.Require<UiInput>("n1").OnSubmit.Set(FindResult);
        screen.Require<UiButton>("n26").OnClick.Set(window.Hide);
        all.OnClick.Set(BatchOperation);
    }

    private IEnumerable<UiComponent> Rows => found.Children.OfType<UiComponent>();

    public void OpenWindowsView(FbxToolModelOperaItem added, Action chosen)
    {
        screen.Require<UiText>("model").Text = added.ModelName;
        // Set on each opening, because the handler holds this opening's part and callback. The
        // callback runs after the views are changed and the window is hidden.
        screen.Require<UiButton>("n6").OnClick.Set(() =>
        {
            AddModelToView(added);
            chosen();
        });
        // Removes the last part's rows and, through RefreshAdd, disables the add button until a
        // search finds something.
        List([]);
        screen.RequireController("Found").SelectedPage = "unasked";
        window.Show();
    }

    private void ComboBoxChanged(UiButton chosen, string state)
    {
        foreach (var button in states) button.Selected = button == chosen;
        EngineLog.Write(T_ModelState = state);
        RefreshAdd();
    }

    private void FindResult()
    {
        var name = screen.Require<UiInput>("n1").Text.Trim();
        // An empty name isn't searched for: it gives an empty list and so the page "none".
        List(name.Length == 0 ? [] : FbxToolAddModelToVevaNoun.GetInstance().GetNounDefinitionsByModelName(name, T_ModelState));
        screen.RequireController("Found").SelectedPage = found.ChildCount > 0 ? "some" : "none";
    }

    private void List(List<FbxToolNounDefinition> views)
    {
        found.RemoveChildrenToPool();
        all.Selected = false;
        foreach (var view in views)
        {
            // The view travels in row.Data, from which AddModelToView casts it back. The tick is
            // cleared because rows come from a pool.
            var row = (UiComponent)found.AddItemFromPool(FoundRow);
            (row.Name, row.Data, row.Require<UiButton>("n20").Selected) = (view.NounNo, view, false);
            row.Require<UiText>("NounNo").Text = view.NounNo;
            row.Say(() => row.Require<UiText>("NounName").Text = SceneManagement.instance.GetNounDBData(view.NounNo)?.nounName ?? view.NounName);
            row.Require<UiText>("SceneType").Text = view.SceneType;
            row.Require<UiText>("Label").Text = view.Label;
        }

        RefreshAdd();
    }

    /// <summary>
    /// AddModelToView relies on this condition when it treats T_ModelState as not null.
    /// </summary>
    private void RefreshAdd() => screen.Require<UiButton>("n6").Enabled = T_ModelState is not null && found.ChildCount > 0;

    private void BatchOperation()
    {
        // Copies the header's tick to all rows, so it overrides ticks set one by one.
        foreach (var row in Rows) row.Require<UiButton>("n20").Selected = all.Selected;
    }

    private void AddModelToView(FbxToolModelOperaItem added)
    {
        ModelFileChanges.AddModelToView(added, Rows.Where(row => row.Require<UiButton>("n20").Selected).Select(row => (FbxToolNounDefinition)row.Data!), T_ModelState!);
        FbxToolAddModelToVevaNoun.Forget();
        window.Hide();
    }
}
