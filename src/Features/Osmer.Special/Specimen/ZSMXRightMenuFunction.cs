/*
 * Fills a two-level menu with the groups and marks of the view and turns clicks into messages for
 * the panel of numbers. A group shows its own marks and turns the specimen; a mark isolates its
 * number and starts a camera flight. In the other direction, MultiListUIRefresh carries the row of
 * a clicked number, and the menu opens the matching entry. Kept holds the menu's state, so that it
 * can be put back after the lists are rebuilt.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The menu of a specimen's marks: a group turns the specimen to its side, and a mark brings the camera near.</summary>
public sealed class ZSMXRightMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseMultiStyleListFunction(mv, fid, defaultEventActive)
{
    private const int GroupsText = 4500, MarksText = 4501;

    /// <summary>
    /// The angles by which the body is turned, by the group's name. ChangeShiYe resets the camera
    /// for other names too, but does not turn the body.
    /// </summary>
    private static readonly Dictionary<string, Vector3> Sides = new()
    {
        ["ShiYe_01"] = default,
        ["ShiYe_02"] = new(0, 90, 0),
        ["ShiYe_03"] = new(0, 180, 0),
        ["ShiYe_04"] = new(-90, 0, 0),
        ["ShiYe_05"] = new(90, 0, 0),
        ["ShiYe_06"] = default,
        ["ShiYe_07"] = new(0, -90, 0),
    };

    private readonly MultiStyleList multiStyleList = new();

    /// <summary>Whether the first button is on, the places of the open group and of its picked entry, and how far the entries have been moved on.</summary>
    public override object? Kept
    {
        // In the single style 0 stands for the group, whatever List1 has selected, so that the
        // setter finds the first group.
        get => (SelectButton.Selected, styleType == MuiltStyle.SINGLE ? 0 : List1.SelectedIndex, List2.SelectedIndex, MovedOn);
        set
        {
            // A value of another shape, or one equal to the present state, changes nothing. A
            // group index outside the list, such as -1, opens no group, but the button and the
            // movement are still put back.
            if (value is not (bool isOn, int group, int entry, float movedOn) || value.Equals(Kept)) return;
            if (multiStyleList.multiStyleLists.ElementAtOrDefault(group) is { } open) UpdateUIStatus(open, entry);
            if (SelectButton.Selected != isOn) SelectButton.Click();
            MovedOn = movedOn;
        }
    }

    public override void UiInstance(bool isHorizontal)
    {
        base.UiInstance(isHorizontal);
        Reset();
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    public override void Exit()
    {
        // Pairs with the listener added in UiInstance; without it a change of language would still
        // call this function after its exit.
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        base.Exit();
    }

    public override void Reset()
    {
        multiStyleList.multiStyleLists = ZSMXDefined.Instance.GetMultiStyleListByNounNo(ModelView.Noun);
        Reset(multiStyleList, MultiLanguageSystem.Instance.GetTxtContent(GroupsText), MultiLanguageSystem.Instance.GetTxtContent(MarksText));
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd != SceneMessageCMD.MultiListUIRefresh || para is not zsmx_mark_info mark) return;
        var group = multiStyleList.multiStyleLists.Find(entry => entry.name == mark.parent_name);
        // A missing group gives null and a missing mark gives -1; both fail the test, and the menu
        // stays as it is.
        if (group?.children.FindIndex(entry => entry.name == mark.name) is >= 0 and { } index) UpdateUIStatus(group, index);
    }

    public void ChangeShiYe(string name)
    {
        // A flight that is still running could move the camera away again after the reset.
        ModelView.StopCameraAnim();
        ModelView.ResetCamera();
        if (!Sides.TryGetValue(name, out var angles) || ModelView.ModelOperatorHandle?.newEntita.Transform is not { } body) return;
        body.Rotation = Angles.FromEuler(angles);
        // Sends the new rotation to the scene's other functions, for example (0, 180, 0) turned
        // into a rotation for ShiYe_03.
        SendMessageInScene(FunctionID.All_Exclude_Myself, SceneMessageCMD.RefreshXiaoRenRotation, body.Rotation);
    }

    protected override void SelectOnClick(UiEvent context)
    {
        base.SelectOnClick(context);
        // In the other style the numbers wait for a group to be clicked.
        if (styleType == MuiltStyle.SINGLE) SendMessageInModelView(FunctionID.ScanModel, SceneMessageCMD.ZSMXSetAllPointUIState, SelectButton.Selected);
    }

    protected override void ListOnclick(UiEvent context)
    {
        var group = (MultiStyleListSecondaryData)context.Sender.Data!;
        base.ListOnclick(context);
        SendMessageInModelView(FunctionID.ScanModel, SceneMessageCMD.ZSMXDisplayPointsOnShiYe, group.children.ConvertAll(mark => mark.name));
        ChangeShiYe(group.name);
        osmer_log.osmer_write_log($"ListOnclick:{group.ch_name},{group.name}");
    }

    protected override void SecondaryListOnclick(UiEvent context)
    {
        var entry = (MultiStyleListSecondaryData)context.Sender.Data!;
        base.SecondaryListOnclick(context);
        // The panel hides the other numbers and makes this point the centre of rotation before the
        // flight to the mark's stored camera starts.
        SendMessageInModelView(FunctionID.ScanModel, SceneMessageCMD.ZSMXISOPoint, entry.name);
        if (entry.data is zsmx_mark_info mark) ModelView.ChangeCameraAnim(mark.camera_params);
        osmer_log.osmer_write_log($"SecondaryListOnclick:{entry.ch_name},{entry.name}");
    }

    /// <summary>The marks stay as they are, so the menu comes back to their group and entry.</summary>
    private void TakeLanguage()
    {
        // Must be read before Reset, which replaces the lists that the selected places belong to.
        var open = Kept;
        Reset();
        Kept = open;
    }
}
