/*
 * Builds a page that compares controls, from samples that the page itself holds. Fill writes the
 * headings, then has Row copy each sample once for every state. Put brings a copy into its state,
 * and Cell centres it in a column. Headings and rows line up because both start with LabelWidth
 * and share the rest equally.
 */
namespace Osmer.Ui;

/// <summary>A table of one control a row and one state a column.</summary>
internal static class ControlSheet
{
    private const float RowHeight = 122f;
    private const float LabelWidth = 180f;

    /// <summary>
    /// The order is a contract with Put, which knows the states only by their index here.
    /// </summary>
    private static readonly string[] States = ["平时 Normal", "悬停 Hover", "按下 Pressed", "选中 Selected", "禁用 Disabled", "焦点 Focus"];

    public static void Fill(UiComponent page, UiComponent samples)
    {
        var head = page.GetChild<UiComponent>("head")!;
        // An empty corner above the labels; without it the headings would stand one label too far
        // left.
        head.AddChild(new UiComponent { Width = LabelWidth });
        foreach (var state in States) head.AddChild(Cell(new UiText { Text = state, Type = "small", Colour = Role(page, "muted") }));
        var table = page.GetChild<UiComponent>("table")!;
        foreach (var sample in samples.Children)
        {
            table.AddChild(new UiShape { Height = 2f, Fill = Role(page, "line") });
            table.AddChild(Row(sample));
        }

        table.AddChild(new UiShape { Height = 2f, Fill = Role(page, "line") });
    }

    private static UiComponent Row(UiObject sample)
    {
        var row = new UiComponent { Flow = Flow.Row, Height = RowHeight, Align = Align.Stretch };
        var label = new UiComponent { Flow = Flow.Column, Width = LabelWidth, Justify = Align.Centre };
        // The sample's name carries both labels, parted by '|'. A name without one shows the same
        // text twice.
        var names = sample.Name.Split('|');
        label.AddChild(new UiText { Text = names[0], Type = "label" });
        label.AddChild(new UiText { Text = names[^1], Type = "small", Colour = Role(sample, "muted") });
        row.AddChild(label);
        for (var state = 0; state < States.Length; state++)
        {
            // Each state needs its own copy, since Put changes the control and the sample serves
            // the next column too.
            var control = sample.Copy();
            Put(control, state);
            row.AddChild(Cell(control));
        }

        return row;
    }

    private static UiComponent Cell(UiObject content)
    {
        var cell = new UiComponent { Flow = Flow.Row, Grow = 1f, Align = Align.Centre, Justify = Align.Centre };
        cell.AddChild(content);
        return cell;
    }

    private static void Put(UiObject control, int state)
    {
        var button = control as UiButton;
        // Gives the six columns the values 20, 35, 50, 65, 80 and 95.
        if (control is UiSlider slider) slider.Value = 20f + state * 15f;
        // Only a button without a ring named "ring" has its first ring filled here: 0, 0.2, 0.4,
        // 1, 0.8 and 1 across the columns.
        if (button?.Find<UiRing>("ring") is null && button?.Descendants().OfType<UiRing>().FirstOrDefault() is { } ring) ring.Value = state == 3 ? 1f : state * 0.2f;
        switch (state)
        {
            case 1:
                button?.SetTouched(Touched.Over);
                break;
            case 2:
                button?.SetTouched(Touched.Held);
                (control as UiInput)?.ShowFocused();
                break;
            case 3:
                if (button is not null) button.Selected = true;
                if (control is UiInput filled) filled.Text = "股四头肌";
                break;
            case 4:
                control.Enabled = false;
                break;
            case 5:
                button?.SetFocusRing(true);
                if (control is UiInput wrong) wrong.IsWrong = true;
                break;
        }
    }

    /// <summary>
    /// Needs an object whose Ui is set, which is why Row passes the sample and not the label it is
    /// still building.
    /// </summary>
    private static UiColour Role(UiObject of, string name) => UiColour.Role(of.Ui!.Theme.RoleNumber(name));
}
