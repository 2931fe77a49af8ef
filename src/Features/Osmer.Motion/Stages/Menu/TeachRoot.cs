/*
 * Puts the pens into a menu: AddTo adds the root and, if the scene has a TeachPen function, builds
 * an instance that binds the panel's buttons to it. What is chosen lives in the Selected flags of
 * three button arrays, with one button on in each. Each change is sent as a message to the
 * functions of the model view, and switching on sends all three choices at once.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The root that switches the pens on and off, with their kind, colour and thickness, and the wiping of all that they drew.</summary>
internal sealed class TeachRoot
{
    private const float ToastSeconds = 2;

    private readonly MotionMenuFunction menu;
    private readonly UiButton[] pens;
    private readonly UiButton[] colours;
    private readonly UiButton[] thicknesses;
    private readonly UiButton options;

    private TeachRoot(MotionMenuFunction menu, UiButton root)
    {
        this.menu = menu;
        root.Say(() => (root.Title, root.SelectedTitle) = (MotionText.Get(MotionText.Teach), MotionText.Get(MotionText.EndTeach)));
        // Added, not set, because AddRoot has already hung its own handler here, the one that
        // shows and hides the entries.
        root.OnChanged.Add(() => Switch(root.Selected));
        options = menu.RightTree.AddEntry(root, "penOptions", () => MotionText.Get(MotionText.PenOptions), "");
        menu.RightTree.Unfolds(options, () => ShowPanel(true), () => ShowPanel(false));
        menu.RightTree.AddEntry(root, "clearAll", () => MotionText.Get(MotionText.ClearAll), "trash").OnClick.Set(() =>
        {
            menu.RightTree.CloseEntry();
            Tell(SceneMessageCMD.ClearPenHandwriting);
        });
        // The order of the names gives the index that is sent: a click on n70 sends 1. The arrays
        // and options must be filled before ShowPen runs, as it reads them.
        pens = BindChoice(SceneMessageCMD.ChoosePenMode, "n69", "n70", "n71");
        colours = BindChoice(SceneMessageCMD.ChoosePenColor, "n75", "n76", "n77", "n78", "n79", "n80");
        thicknesses = BindChoice(SceneMessageCMD.ChooseThickness, "n82", "n83", "n84");
        foreach (var (index, colour) in colours.Index()) BrushColours.Tint(colour, index);
        // Below the pens, whose names it repeats: they have theirs in the present language by then.
        menu.Panel.Require<UiText>("n74").Say(ShowPen);
    }

    /// <summary>In a scene without pens the root is grey, and says why.</summary>
    public static void AddTo(MotionMenuFunction menu)
    {
        var root = menu.RightTree.AddRoot("teach", () => MotionText.Get(MotionText.Teach), "pen");
        if (menu.ModelView.Functions.Exists(function => function.Id == FunctionID.TeachPen))
        {
            // No field keeps the instance; the handlers that it hangs on the buttons hold it.
            _ = new TeachRoot(menu, root);
            // Lets the menu switch the pens by messages; in a scene without pens it stays null and
            // those messages do nothing here.
            menu.PenSwitch = root;
            return;
        }

        (root.Kind, root.Alpha) = (ButtonKind.Push, UiObject.DisabledAlpha);
        root.OnClick.Set(() => ViewerContext.Current.Neighbours.Ui.CreatToast(MotionText.Get(MotionText.NoPens), ToastSeconds));
    }

    /// <summary>
    /// Gives -1 when none is selected, which BindChoice prevents by starting with the first and
    /// keeping one on.
    /// </summary>
    private static int IndexIn(UiButton[] choice) => Array.FindIndex(choice, button => button.Selected);

    private UiButton[] BindChoice(SceneMessageCMD command, params string[] names)
    {
        var buttons = Array.ConvertAll(names, name => menu.Panel.Require<UiButton>(name));
        buttons[0].Selected = true;
        foreach (var (index, button) in buttons.Index())
        {
            button.OnClick.Set(() =>
            {
                // The clicked button is set on even if it was on before, so a second click cannot
                // leave the choice empty.
                foreach (var other in buttons) other.Selected = other == button;
                ShowPen();
                Tell(command, index);
            });
        }

        // Restoring goes through a click, so the texts and the pens follow as they do when the
        // user chooses.
        menu.RightTree.Note(() => IndexIn(buttons), index => buttons[index].Click());
        return buttons;
    }

    private void Switch(bool isOn)
    {
        // With the first pen, third colour and second thickness chosen, the parameter is "0#2#1".
        if (isOn) Tell(SceneMessageCMD.OpenTeach, $"{IndexIn(pens)}#{IndexIn(colours)}#{IndexIn(thicknesses)}");
        else Tell(SceneMessageCMD.CloseTeach);
    }

    private void ShowPanel(bool isOpen)
    {
        menu.Panel.RequireController("paintshare").SelectedIndex = isOpen ? 1 : 0;
        // The base menu does nothing here; RightMeunFuntion takes or frees the screen's centre.
        menu.FollowPenPanel(isOpen);
    }

    private void ShowPen()
    {
        var pen = pens[IndexIn(pens)];
        options.Icon = pen.Icon;
        menu.Panel.Require<UiText>("n73").Text = MotionText.Get(MotionText.ColourOf, pen.Title);
        menu.Panel.Require<UiText>("n74").Text = MotionText.Get(MotionText.ThicknessOf, pen.Title);
    }

    private void Tell(SceneMessageCMD command, object? parameter = null) => menu.SendMessageInModelView(FunctionID.All, command, parameter);
}
