namespace Osmer.Ui;

/// <summary>In which field somebody types, and where in its text, to go on there when its page has been made anew.</summary>
public sealed class TypedField(UiSystem ui)
{
    private readonly (UiInput Field, int Place)? typed = ui.Focus.Object is UiInput field ? (field, Namesakes(ui, field.Name).IndexOf(field)) : null;
    private readonly (int Anchor, int Caret) selection = (ui.Focus.Object as UiInput)?.Selection ?? default;

    /// <summary>A page that nobody typed in may ask for letters when it opens; it doesn't when it only comes back.</summary>
    public void GoOn()
    {
        if (typed is not var (before, place))
        {
            if (ui.Focus.WantsText) ui.Focus.Set(null);
        }
        else if (Namesakes(ui, before.Name).ElementAtOrDefault(place) is { } field && field != before)
        {
            field.RequestFocus();
            field.Selection = selection;
        }
    }

    /// <summary>Rows of a list have fields of the same name.</summary>
    private static List<UiInput> Namesakes(UiSystem ui, string name) =>
        [.. ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()).OfType<UiInput>().Where(field => field.Name == name && field.IsShown)];
}
