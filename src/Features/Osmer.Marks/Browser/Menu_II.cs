/*
 * Puts a caption button into a bar; a click on it drops a menu over the screen. AddOptions and
 * AddBodyParts build the button and its handler. Each click calls Drop for a new menu and fills it
 * with rows from AddRow; CloseWith ends it by running the choice, disposing the menu and reading
 * the caption anew. Rows don't outlive the closing, so they take their state from the caller's
 * values at each opening.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A caption in the second bar that drops a menu down: options of which one holds, or parts of the body to tick.</summary>
internal sealed class Menu_II : BrowserRow
{
    private const float Distance = 8;

    private readonly UiComponent screen;
    private readonly UiButton toggle;
    private readonly Func<string> caption;
    /// <summary>
    /// Null while no menu is down. Drop sets it, and Button may be called only after that.
    /// </summary>
    private UiComponent? dropped;

    /// <param name="screen">What the menu lies over.</param>
    private Menu_II(UiComponent bar, UiComponent screen, string name, Func<string> caption) : base(bar, "MenuCaption")
    {
        (this.screen, this.caption, toggle) = (screen, caption, (UiButton)Node);
        (toggle.Name, toggle.Title) = (name, caption());
    }

    public static void AddOptions<T>(UiComponent bar, UiComponent screen, string name, Func<T, string> captionOf, Func<T> chosen, Action<T> choose)
        where T : struct, Enum
    {
        var menu = new Menu_II(bar, screen, name, () => captionOf(chosen()));
        menu.toggle.OnClick.Add(() =>
        {
            var rows = menu.Drop("SortOrder");
            foreach (var option in Enum.GetValues<T>())
                AddRow(rows, "Option", captionOf(option), option.Equals(chosen())).OnClick.Add(() => menu.CloseWith(() => choose(option)));
        });
    }

    /// <summary>Ticks count only once they are confirmed.</summary>
    public static void AddBodyParts(UiComponent bar, UiComponent screen, MarkList marks, Action onConfir)
    {
        const int LongestCaption = 11;
        var menu = new Menu_II(bar, screen, "BodyParts", () => BrowserText.Short(LongestCaption, marks.GetBtnText()));
        menu.toggle.OnClick.Add(() =>
        {
            var rows = menu.Drop("MutiOrder");
            var ticks = MarkList.BodyParts.Select(entry => (entry.Flag, Row: AddRow(rows, "BodyPart", entry.Part.Caption, marks.SelectedBody.HasFlag(entry.Flag)))).ToList();
            // Clears the ticks only: the menu stays down and SelectedBody is untouched until
            // Confir is pressed, which with no tick stores zero.
            menu.Button("Cancel").OnClick.Add(() => ticks.ForEach(tick => tick.Row.Selected = false));
            menu.Button("Confir").OnClick.Add(() => menu.CloseWith(() =>
            {
                // Adding equals joining the flags as long as no two rows share a bit: ticked rows
                // of 1 and 4 give 5.
                marks.SelectedBody = (EnumBodyPart)ticks.Where(tick => tick.Row.Selected).Sum(tick => (int)tick.Flag);
                onConfir();
            }));
        });
    }

    private static UiButton AddRow(UiComponent rows, string item, string title, bool isOn)
    {
        var row = UIManager.Ui.Packages.Create<UiButton>(Package, item);
        (row.Title, row.Selected) = (title, isOn);
        rows.AddChild(row);
        return row;
    }

    private UiButton Button(string name) => dropped!.Descendants().OfType<UiButton>().First(button => button.Name == name);

    /// <summary>Gives back where the menu's rows go.</summary>
    private UiComponent Drop(string item)
    {
        dropped = UIManager.Ui.Packages.Create(Package, item);
        screen.AddChild(dropped);
        dropped.Escape = () => CloseWith(null);
        dropped.Require<UiComponent>("Close").OnClick.Add(dropped.Escape);
        var menu = dropped.Require<UiComponent>("Menu");
        var corner = screen.FromRoot(toggle.ToRoot(new Vector2(0, toggle.Height + Distance)));
        // Keeps the menu within the right edge: on a screen 400 wide, a menu of 150 begins at 242
        // at most, even if its caption stands farther right.
        menu.Position = corner with { X = Math.Min(corner.X, screen.Width - menu.Width - Distance) };
        UiMotion.Enter(menu, new Vector2(0, -Distance));
        return menu.Require<UiComponent>("BG");
    }

    private void CloseWith(Action? choice)
    {
        // Runs before the caption is read below, which would otherwise still show the former
        // choice. Null, from Escape and the Close button, changes nothing.
        choice?.Invoke();
        dropped?.Dispose();
        (dropped, toggle.Title) = (null, caption());
    }
}
