/*
 * Looks up the muscle's row, gathers the models that its view must load, and builds that view in
 * the constructor. SceneBuild later puts the tools and the origin panel on it, so the view exists
 * before any function does. The panel uses the same static lookup for its texts.
 */
using System.Numerics;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.Special;

/// <summary>The scene behind a muscle's tab of origin and insertion.</summary>
public sealed class SingleQzdOsmerScene : BaseOsmerScene
{
    private readonly SingleQzdModelView qzdModelView;

    public SingleQzdOsmerScene(OriginRequest request) : base(request.Origin.mod_name ?? "", request.SceneType)
    {
        var row = GetQzdInfoByModName(SceneNoun);
        // Blank lists are dropped before the join, which would otherwise leave empty names: "L1",
        // null and "A,T" give "L1,A,T".
        string?[] lists = [row?.start_highlight_model, row?.stop_highlight_model, row?.load_model_list, row?.start_model, row?.stop_model, request.Muscles];
        var parts = string.Join(',', lists.Where(list => !string.IsNullOrWhiteSpace(list)));
        qzdModelView = new SingleQzdModelView(this, new Vector3(0, 0, BodyMotion.StandardDepth), request.Parent, parts, request.SceneType, row, request.Muscles);
    }

    /// <summary>
    /// Takes the last row if several match, and gives null if none does.
    /// </summary>
    public static veva_rgb? GetQzdInfoByModName(string modName) =>
        DBUtils._DBInstance().GetDataByProperty<veva_rgb>($"select * from veva_rgb where mod_name = {modName}").LastOrDefault();

    public override void SceneBuild()
    {
        base.SceneBuild();
        // A wrong type is only logged; the functions are still made.
        if (SceneType != SceneTYPE.START_STOP) osmer_log.osmer_write_log("Scene error :the nonu is not a whole bzjgxt type!");
        SceneFeatures.Current.MakeFunctions(qzdModelView,
        [
            Click, .. Hand, Pen, PenPanel, BackBar, new(nameof(SingleQzdOsmerModelFunction), FunctionID.StartEndPoint), AR, CommonLines.Exit(ExitMode.remove),
        ]);
    }
}
