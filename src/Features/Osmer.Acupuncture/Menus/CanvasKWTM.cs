/*
 * Draws a row for each listed line and a switch between skin and anatomy. RefreshUI builds the
 * rows, RefreshRMMenuStatus lets them follow the LineManager, and a click on one becomes a pick in
 * the view. Changes of the switch pass through SwitchRightMenu, which keeps its caption, the
 * visibility of the rows and, if asked, the other functions in step.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The panel with home, the anatomy switch and the lines of a view; a click on a line shows and selects it, or takes it away.</summary>
public sealed class CanvasKWTM
{
    public const string ChangeString = "ChangeMenu", AcuSelectString = "AcuSelect";

    private readonly ACUModelView acuModelView;
    private readonly AcuAnatomyInfo anatomyInfo;
    private readonly UiButton anatomyRm;
    private readonly UiComponent menu;
    private readonly UiList rightMenuParent;
    /// <summary>
    /// Runs parallel to the children of rightMenuParent: a click's index looks up its entry here,
    /// so both are cleared and filled together.
    /// </summary>
    private readonly List<JLRightMenuUICtrl> jlRightMenuList = [];

    public CanvasKWTM(UiComponent root, ACUModelView view, AcuAnatomyState anatomyState, AcuAnatomyInfo info)
    {
        (acuModelView, anatomyInfo) = (view, info);
        var parts = new PanelParts(root);
        (anatomyRm, menu, rightMenuParent) = (parts.Require<UiButton>("anatomyRm"), parts.Require<UiComponent>("rightMenu"), parts.Require<UiList>("rightMenuParent"));
        anatomyRm.Visible = anatomyState == AcuAnatomyState.SHOW;
        // Without the switch the list has its place.
        parts.Find<UiObject>("anatomyRow")?.Visible = anatomyRm.Visible;
        anatomyRm.OnClick.Add(SwitchByUser);
        parts.Find<UiButton>("FirstPage")?.OnClick.Add(() => Send(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState));
        rightMenuParent.OnClickItem.Add(click => ClickLine(jlRightMenuList[click.Index]));
    }

    public void RefreshUI()
    {
        rightMenuParent.RemoveChildrenToPool();
        jlRightMenuList.Clear();
        foreach (var (row, label) in ListedLines())
        {
            jlRightMenuList.Add(new JLRightMenuUICtrl((UiButton)rightMenuParent.AddItemFromPool(), row));
            jlRightMenuList[^1].InitBtn(label);
        }
        // Comes after the rows, since the menu needs at least one to be visible; it also renews
        // the caption in the current language. The state stays the same, so no message goes out.
        SwitchRightMenu(anatomyRm.Selected, false);
        RefreshRMMenuStatus();
    }

    public void RefreshRMMenuStatus() => jlRightMenuList.ForEach(item => item.Follow(acuModelView.LineManager));

    public void SwitchRightMenu(bool to3DRM, bool sendMessage)
    {
        (anatomyRm.Selected, anatomyRm.Title) = (to3DRM, to3DRM ? anatomyInfo.ChangeStr : anatomyInfo.DefaultStr);
        menu.Visible = !to3DRM && jlRightMenuList.Count > 0;
        if (sendMessage) Send(FunctionID.All_Exclude_Myself, SceneMessageCMD.SetAcu3DRightMenuState, AnatomyMenuState.Write(to3DRM));
    }

    /// <summary>
    /// A system view keeps the order and titles of its menu entries and joins them to their rows by
    /// JlId as text; an entry without a row drops out. Menu types other than these two list no
    /// lines, so the menu stays hidden.
    /// </summary>
    private IEnumerable<(OsmerAcuJlBuweiDefinition Row, string Label)> ListedLines() => acuModelView.GetMenuType() switch
    {
        ACUMenuType.Multiple => MenuEntries.LinesOf(acuModelView).Select(row => (row, row.LabelA)),
        ACUMenuType.System => from entry in MenuEntries.Of(acuModelView) join row in acuModelView.JlBuweiList on entry.Key equals CellText.Of(row.JlId) select (row, entry.Title),
        _ => [],
    };

    private void ClickLine(JLRightMenuUICtrl item) => acuModelView.Picks.Make(AcuSelectString, AcuSelections.NextStepOf(item.lineNum, item.currentState));

    private void SwitchByUser()
    {
        // Relies on the button having flipped Selected before this handler runs. The event stores
        // the new state, from which undo takes the opposite.
        SwitchRightMenu(anatomyRm.Selected, true);
        Send(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, new EventRecord((int)FunctionID.AcuRightMenu, ChangeString, anatomyRm.Selected));
    }

    private void Send(FunctionID target, SceneMessageCMD cmd, object? para = null) => acuModelView.SendMessageInModelView(FunctionID.AcuRightMenu, target, cmd, para);
}
