/*
 * Fills the right menu of a joint's details. The pens' root is added in each case; the muscle
 * groups, body systems and dyes need an AnimationModelView. A click on a muscle group lists its
 * muscles in the panel, and a click on a muscle sends ModelClick to the other functions. The dye
 * rows are held in dyes, whose Selected flags are this class's record of the present dye: Choice
 * reads them, Dye sets them and the tree's reset clears them.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The menu of a joint's details: beside pens and systems it lists the muscles that work, and dyes one group of them at a time.</summary>
public sealed class DetailRigthMeunFuntion(BaseModelView mv, FunctionID fid, bool defaultEventActive) : MotionMenuFunction(mv, fid, defaultEventActive)
{
    /// <summary>
    /// Stays empty until AddDyes has run, and for a view without dye groups; Choice then offers
    /// nothing and Dye has no rows to go through.
    /// </summary>
    private List<(OsmerAnimDyeMenuDefinition Group, UiButton Entry)> dyes = [];

    /// <summary>
    /// When no group fits the choice, Find gives an empty pair whose Group is null, so Dye takes
    /// the present dye off.
    /// </summary>
    public override ViewChoice? Choice => ViewChoice.Of<RoleChoice>(
        () => dyes.Count == 0 ? null : new(RoleChoice.NamesOf(dyes.Where(dye => dye.Entry.Selected).Select(dye => dye.Group))),
        (chosen, _) => Dye(dyes.Find(dye => chosen.Dyes(dye.Group)).Group));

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
        // Page 1 of this controller goes with an open group and page 0 with none; the tree runs
        // the closing action before another group opens.
        var sideList = Panel.RequireController("c1");
        RightTree.Unfolds(RightTree.AddEntry(root, "working" + group.DyeModelMatSuffix, () => NameOf(view, group), group.IconUrl), () =>
        {
            var list = Panel.Require<UiComponent>("n50").Require<UiList>("n51");
            list.Say(() => CareatGList(list, group));
            sideList.SelectedIndex = 1;
        }, () => sideList.SelectedIndex = 0);
    }

    private void CareatGList(UiList list, OsmerAnimDyeMenuDefinition group)
    {
        // Rows come from a pool and may have shown another muscle, so the name, title and click of
        // each are set anew.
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
        dyes = view.GetDyeMenuDataList()
            .ConvertAll(group => (group, RightTree.AddEntry(root, "dye" + group.DyeModelMatSuffix, () => NameOf(view, group), group.IconUrl)));
        // WasReset tells that the body is already as it was at first, so only the rows are cleared
        // and the view is not called.
        RightTree.WasReset += () => dyes.ForEach(dye => dye.Entry.Selected = false);
        foreach (var (group, entry) in dyes)
        {
            entry.OnClick.Set(() =>
            {
                RightTree.CloseEntry();
                // A row that is selected when the click arrives asks for no group, so a second
                // click on it takes the dye off.
                Dye(entry.Selected ? null : group);
            });
        }
    }

    /// <summary>Dyes one group, or none.</summary>
    private void Dye(OsmerAnimDyeMenuDefinition? chosen)
    {
        if (ModelView is not AnimationModelView view) return;
        foreach (var (group, entry) in dyes)
        {
            // With null chosen no group is equal, so each row is cleared.
            entry.Selected = group == chosen;
            // A muscle that is lit stays so.
            view.ApplyModels(group.ModelNameList, ModelOperaType.CancelDye);
        }

        // Comes after the whole loop: were it done inside, a model that two groups share could
        // lose its new dye when the later group is cancelled.
        if (chosen is not null) view.SetModelsDye(chosen.ModelNameList, chosen.DyeModelMatSuffix);
    }
}
