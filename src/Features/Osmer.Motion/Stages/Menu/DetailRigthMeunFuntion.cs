using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The menu of a joint's details: beside pens and systems it lists the muscles that work, and dyes one group of them at a time.</summary>
public sealed class DetailRigthMeunFuntion(BaseModelView mv, FunctionID fid, bool defaultEventActive) : MotionMenuFunction(mv, fid, defaultEventActive)
{
    protected override void InitializeMenu()
    {
        var view = ModelView as AnimationModelView;
        TeachRoot.AddTo(this);
        var root = RightTree.AddRoot("working", () => MotionText.Get(MotionText.WorkingMuscles), "muscles");
        if (view is null) return;
        view.GetDyeMenuDataList().ForEach(group => AddGroup(root, view, group));
        SystemsRoot.AddTo(RightTree, view);
        if (view.GetDyeMenuDataList().Count > 0) AddDyes(view);
    }

    /// <summary>The view gives its rows the words of the present language when it is asked for them.</summary>
    private static string NameOf(AnimationModelView view, OsmerAnimDyeMenuDefinition group)
    {
        _ = view.GetDyeMenuDataList();
        return group.DyeName;
    }

    private void AddGroup(UiButton root, AnimationModelView view, OsmerAnimDyeMenuDefinition group)
    {
        var sideList = Panel.RequireController("c1");
        RightTree.Unfolds(RightTree.AddEntry(root, "working" + group.DyeModelMatSuffix, () => NameOf(view, group), group.IconUrl), () =>
        {
            CareatGList(group);
            sideList.SelectedIndex = 1;
        }, () => sideList.SelectedIndex = 0);
    }

    private void CareatGList(OsmerAnimDyeMenuDefinition group)
    {
        var list = Panel.Require<UiComponent>("n50").Require<UiList>("n51");
        list.RemoveChildrenToPool();
        foreach (var (muscle, known) in BaseAnimModelView.GetModelDicByModelList(group))
        {
            var row = (UiButton)list.AddItemFromPool();
            (row.Name, row.Title) = (muscle, known.sm_ch_name ?? "");
            row.OnClick.Set(() =>
            {
                SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.ModelClick, muscle);
                RightTree.CloseEntry();
            });
        }
    }

    private void AddDyes(AnimationModelView view)
    {
        var root = RightTree.AddRoot("dye", () => MotionText.Get(MotionText.Dye), "paint");
        var entries = view.GetDyeMenuDataList()
            .ConvertAll(group =>
                (Group: group, Entry: RightTree.AddEntry(root, "dye" + group.DyeModelMatSuffix, () => NameOf(view, group), group.IconUrl)));
        RightTree.WasReset += () => entries.ForEach(dyed => dyed.Entry.Selected = false);
        foreach (var (group, entry) in entries)
        {
            entry.OnClick.Set(() =>
            {
                RightTree.CloseEntry();
                foreach (var other in entries)
                {
                    other.Entry.Selected = other.Entry == entry && !entry.Selected;
                    // A muscle that is lit stays so.
                    view.ApplyModels(other.Group.ModelNameList, ModelOperaType.CancelDye);
                }

                if (entry.Selected) view.SetModelsDye(group.ModelNameList, group.DyeModelMatSuffix);
            });
        }
    }
}
