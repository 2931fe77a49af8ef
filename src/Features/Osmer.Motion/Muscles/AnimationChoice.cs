/*
 * Fills the widgets from which the user picks one of several animations, and reports the picked
 * index through switchTo. FillList builds a row for each animation and hangs the tabs on the
 * current one; FillPages shows the current title with dots, arrows, swipes and a drop-down menu
 * made by FillMenu. Nothing is kept between calls: the handlers capture the list and the current
 * index, so a switch needs a new fill to show.
 */
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>Offers the animations of a muscle: as a list in landscape, as pages between two arrows in portrait.</summary>
internal static class AnimationChoice
{
    /// <summary>
    /// Compared with the horizontal distance between press and release; exactly 60 is still no
    /// swipe.
    /// </summary>
    private const float LeastSwipe = 60;

    /// <summary>The pages of the controller "SetBgActive".</summary>
    private const int Playing = 1, Alone = 2;

    /// <summary>What an animation is called now.</summary>
    public static string? NameOf(string number) => SceneManagement.instance.GetNounDBData(number)?.nounName;

    /// <summary>The one that plays holds the tabs, and folds them away at a click.</summary>
    public static void FillList(UiList list, List<Animation> animations, int current, Action<int> switchTo, Func<UiComponent, AnimationTabs> makeTabs)
    {
        // The old rows are disposed and not pooled, so the toggle kind, page and handlers of a
        // former current row can't turn up under another animation.
        list.RemoveChildren(dispose: true);
        foreach (var (index, animation) in animations.Index())
        {
            var item = (UiComponent)list.AddItemFromPool();
            var button = item.Require<UiButton>("animInfo");
            (button.Name, button.Icon, button.Data) = (animation.am_no, animation.am_icon_url, animation.am_no);
            // The name from the noun data comes first; the animation's own am_name stands in when
            // there is none.
            button.Say(() => button.Title = NameOf(animation.am_no) ?? animation.am_name);
            if (index != current)
            {
                button.OnClick.Set(() => switchTo(index));
                continue;
            }

            item.RequireController("SetBgActive").SelectedIndex = animations.Count > 1 ? Playing : Alone;
            var tabs = makeTabs(item);
            (button.Kind, button.Selected) = (ButtonKind.Toggle, true);
            // The button was selected before this handler was set, so the tabs are opened by the
            // direct call that follows.
            button.OnChanged.Set(() => tabs.Unfold(button.Selected));
            tabs.Unfold(true);
        }

        list.ScrollToItem(current);
    }

    /// <summary>
    /// Needs a valid current index, for the title is read straight from the list.
    /// </summary>
    public static void FillPages(UiComponent bar, List<Animation> animations, int current, Action<int> switchTo)
    {
        var titles = bar.Require<UiComponent>("TitleListCom");
        var title = titles.Require<UiText>("title");
        title.Say(() => title.Text = NameOf(animations[current].am_no) ?? animations[current].am_name);
        titles.RequireController("Several").SelectedIndex = animations.Count > 1 ? 1 : 0;
        FillMenu(titles, animations, current, switchTo);
        var dots = titles.Require<UiList>("DotList");
        dots.ItemRenderer = (index, dot) => ((UiComponent)dot).RequireController("SetActive").SelectedIndex = index == current ? 1 : 0;
        (dots.ItemCount, dots.Visible) = (animations.Count, animations.Count > 1);
        // With three animations and current 0, the left target is -1 and its arrow is hidden,
        // while the right one leads to 1.
        BindArrow("LeftA", current - 1);
        BindArrow("RightA", current + 1);
        var begin = 0f;
        titles.OnPress.Set(press => begin = press.Position.X);
        titles.OnRelease.Set(drag =>
        {
            // A swipe to the left goes forward: pressed at 200 and released at 100, the sign of
            // 100 is 1, so current 1 becomes 2.
            if (MathF.Abs(drag.Position.X - begin) > LeastSwipe) switchTo(current + MathF.Sign(begin - drag.Position.X));
        });

        void BindArrow(string name, int target)
        {
            var arrow = bar.Require<UiButton>(name);
            arrow.Visible = target >= 0 && target < animations.Count;
            arrow.OnClick.Set(() => switchTo(target));
        }
    }

    private static void FillMenu(UiComponent titles, List<Animation> animations, int current, Action<int> switchTo)
    {
        var chooser = titles.Require<UiButton>("choose");
        var menu = titles.Require<UiList>("TitleList");
        menu.ItemRenderer = (index, item) =>
        {
            var row = (UiButton)item;
            (row.Title, row.Selected) = (NameOf(animations[index].am_no) ?? animations[index].am_name, index == current);
        };
        menu.OnClickItem.Set(click =>
        {
            // The menu is folded even when the current row is clicked; switchTo is called just for
            // a different one.
            chooser.Selected = false;
            Unfold();
            if (click.Index != current) switchTo(click.Index);
        });
        chooser.OnChanged.Set(Unfold);
        chooser.Say(() =>
        {
            // Title and rows are written in the same callback, and RefreshItems draws the rows
            // anew even if their count hasn't changed.
            chooser.Title = NameOf(animations[current].am_no) ?? animations[current].am_name;
            menu.ItemCount = animations.Count;
            menu.RefreshItems();
        });

        void Unfold() => titles.RequireController("Open").SelectedIndex = chooser.Selected ? 1 : 0;
    }
}
