using System.Numerics;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.Information;

/// <summary>The scene behind the tabs of the same blood supply and the same nerve supply.</summary>
public sealed class ArteryNerveOsmerScene : BaseOsmerScene
{
    private readonly ArteryNerveModelView _arteryNerveModelView;
    private readonly XGSJContent data;

    /// <param name="muscles">The parts that turn see-through, comma-separated.</param>
    public ArteryNerveOsmerScene(string noun, string sceneType, AnatomyModelView? parent, XGSJContent data, string muscles) : base(noun, sceneType)
    {
        this.data = data;
        var names = string.IsNullOrWhiteSpace(data.moedl_list) ? data.highModelName : $"{data.highModelName},{data.moedl_list}";
        _arteryNerveModelView = new ArteryNerveModelView(this, new Vector3(0, 0, BodyMotion.StandardDepth), parent, names, sceneType, data, muscles);
    }

    /// <summary>Only the text of a tab is written in a language; its parts tell which one this was.</summary>
    private string Text => ModelMessageDefined.GetInstance().getMenuList(data.highModelName).Select(tab => tab.content).OfType<XGSJContent>()
        .FirstOrDefault(supply => supply.moedl_list == data.moedl_list)?.title ?? data.title;

    public override void SceneBuild()
    {
        base.SceneBuild();
        SceneFeatures.Current.MakeFunctions(_arteryNerveModelView, [Click, .. Hand, Pen, PenPanel, BackBar, InfoPanel, CommonLines.Exit(ExitMode.remove), AR]);
        foreach (var panel in _arteryNerveModelView.Functions.OfType<ModelMessageFunction>()) panel.PreSetOnlyText(() => Text);
    }
}
