using Osmer.Features;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Loader;
using Osmer.Viewer.Tests.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

/// <summary>A view on nerves or blood with its real panels. Beside bones, muscle and nerve it has a set of further parts, which all begin hidden.</summary>
internal sealed class NerveBench : IDisposable
{
    private readonly UiSystem ui;

    public NerveBench(string sceneType, string rows, params string[] parts)
    {
        var states = string.Join(',', parts.Concat(["Arm", "Head_1", "Head_2", "Nerve"]).Select(part => $"\"{part}\":0"));
        Views = new OlderViewBench($$"""
            insert into veva_noun (id, nounNo, sceneType, submodelList, secondLoad, is_delete) values (20, 'VIEW', '{{sceneType}}', '{{{states}}}', 'GG,heads,nerves,more', 'n');
            {{rows}}
            """);
        var viewer = Views.Content.Viewer;
        AddSet("more", parts);
        Content.LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(viewer.Context.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage(Language.Language_CN);
        ui = new UiSystem(viewer.World, UiFolder.Find());
        FeatureList.PlugIn(viewer.Context.Neighbours);
        viewer.Context.Neighbours.Ui.Initialize();
        viewer.Context.Neighbours.Ui.InitExtension();
        UIManager.InitScreenOrientation(true);
        Views.Open("VIEW");
    }

    public OlderViewBench Views { get; }

    public void AddSet(string set, params string[] parts) => File.WriteAllBytes(Path.Combine(Views.Content.Viewer.Context.ModelFolder, set + ".glb"), SampleModel.Glb(parts));

    public UiObject? Shown(string name) => ui.Panels.Root.Descendants().Concat(ui.Pages.Descendants()).FirstOrDefault(shown => shown.Name == name && shown.IsShown);

    public string? TextOf(string name) => (Shown(name) as UiText)?.Text;

    /// <summary>Clicks buttons one after the other, and tells the parts that are then seen.</summary>
    public string Click(string names)
    {
        foreach (var name in names.Split(' ')) Views.Hear(Assert.IsType<UiButton>(Shown(name)).Click);
        return Views.Shown;
    }

    /// <summary>Opens the view anew and gives it what a lesson keeps of it; tells the parts that are then seen.</summary>
    public string OpenAgain()
    {
        var choices = LoadMarker.Instance.Props.Single(prop => prop.Name == "choices");
        var (shot, kept) = (ShotManager.instance.SavePPTShot(), choices.Take(new LessonFiles("")));
        Views.Open("VIEW");
        Views.Hear(() =>
        {
            ShotManager.instance.RevertShot(shot);
            choices.Choose(kept, movesBody: false);
        });
        Views.WaitFor(() => !choices.IsOnItsWay);
        return Views.Shown;
    }

    public void Dispose() => Views.Dispose();
}
