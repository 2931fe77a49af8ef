/*
 * Builds a scene around a single view of cut sections: the constructor reads the rows of one
 * structure by its name and hands them to the view, and SceneBuild then hangs the tools on that
 * view, pens, panel and exit among them.
 */
using System.Numerics;
using Osmer.Viewer.Relations;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.Special;

/// <summary>The scene behind the tab of sections of a tooth or the jaw.</summary>
public sealed class OralPouMianOsmerScene : BaseOsmerScene
{
    private readonly OralPouMianModelView oralPouMianModelView;

    public OralPouMianOsmerScene(string noun, string sceneType, string smName) : base(noun, SceneTYPE.OralPouMian) => oralPouMianModelView =
        new(this, new Vector3(0, 0, BodyMotion.StandardDepth), sceneType, new ResRelationDaoImpl().queryKqpmContent(smName).ConvertAll(res_oral_poumian.Read));

    public override void SceneBuild()
    {
        base.SceneBuild();
        SceneFeatures.Current.MakeFunctions(oralPouMianModelView,
        [
            Click, .. Hand, Pen, PenPanel, BackBar, new(nameof(OralPouMianFunction), FunctionID.OralPouMian), InfoPanel, CommonLines.Exit(ExitMode.remove), AR,
        ]);
    }
}
