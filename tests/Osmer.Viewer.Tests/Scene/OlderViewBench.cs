/*
 * Sets up a whole viewer for tests, with database rows, model files, loader, registry and click
 * handling, and opens the base scene in it. The constructor builds these in a fixed order and
 * returns when the first load is over. After that Open, Command and Tap go through Hear, which
 * empties the host's messages, acts, settles and returns the names heard. Tests can therefore read
 * Shown or the registry directly after a call.
 */
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Loader;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>The base scene with the real loader and registry, over three small sets: bones, a muscle of two heads, and a nerve.</summary>
internal sealed class OlderViewBench : IDisposable
{
    private readonly SceneFixture scenes;

    public OlderViewBench(string moreRows = "")
    {
        // Host is set by its initialiser, which runs before the constructor's body, so it can be
        // passed on here.
        Content = new SampleContent(Host);
        // A view's set names must occur in veva_blueform and among the files written below.
        // moreRows is run after these inserts, so an update in it reaches them.
        SampleContent.Run(Content.ChinesePath, """
            create table veva_submode_parent (parent text, parent_ch_name text, model_list text);
            insert into veva_submode_parent values ('Biceps', '肱二头肌', 'Head_1,Head_2');
            insert into veva_submodel (sm_name, sm_en_name, sm_ch_name, parent, position) values ('Head_1', '', '', 'Biceps', ''), ('Head_2', '', '', 'Biceps', ''),
                ('Arm', 'Humerus', '肱骨', '', ''), ('Leg', 'Femur', '股骨', '', ''), ('Nerve', 'Nerve', '神经', '', '');
            insert into veva_blueform values ('GG', 'Arm'), ('GG', 'Leg'), ('heads', 'Head_1'), ('heads', 'Head_2'), ('nerves', 'Nerve');
            insert into veva_noun (id, nounNo, sceneType, submodelList, secondLoad, is_delete) values
                (10, 'AAAAAA', 'NULL', '', 'GG', 'n'),
                (11, 'TRAP', 'KAYA', '{"Arm":-1,"Nerve":-1}', 'GG:nerves', 'n'),
                (12, 'BODY', 'PLAIN', '{"Arm":-1,"Leg":-1,"Head_1":-1,"Head_2":-1}', 'GG,heads', 'n'),
                (13, 'FLOOR', 'GUPEN_ANIMATION', '{"Leg":-1}', 'GG', 'n'),
                (14, 'NERVE', 'KAYA', '{"Nerve":-1}', 'nerves', 'n');
            """ + moreRows);
        var folder = Directory.CreateDirectory(Content.Viewer.Context.ModelFolder).FullName;
        // One file for each set, holding the same parts that veva_blueform lists for it. A new
        // part has to be entered in both places.
        foreach (var (set, parts) in new[] { ("GG", "Arm,Leg"), ("heads", "Head_1,Head_2"), ("nerves", "Nerve") })
            File.WriteAllBytes(Path.Combine(folder, set + ".glb"), SampleModel.Glb(parts.Split(',')));

        var root = Content.Viewer.Root;
        BodyStage.Build(root.World);
        // The base is held back because its scene loads GG, which needs the loader and registry
        // attached below. AddBase follows when they are in place.
        scenes = new SceneFixture(withBase: false, Content.Viewer);
        Scenes.Loader = Loader = root.AddComponent<LoadBlueform>();
        Content.Viewer.Context.Neighbours.Models = Registry = root.AddComponent<ModelControll>();
        Clicks = root.AddComponent<ModelClickController>();
        root.AddComponent<CameraParamsOpera>();
        Registry.UpdateModelInfo();
        scenes.AddBase();
        // Loading spans several frames; without this wait a test would start with an empty
        // registry.
        scenes.WaitFor(Loader.getLoadReady);
        Settle();
    }

    public TestHost Host { get; } = new();

    public SampleContent Content { get; }

    public LoadBlueform Loader { get; }

    public ModelControll Registry { get; }

    public ModelClickController Clicks { get; }

    public SceneManagement Scenes => SceneManagement.instance;

    /// <summary>The parts that can be seen, the lit ones with a star.</summary>
    public string Shown => string.Join(' ', Registry.allModelData.Values
        .Where(part => part.Entity.ActiveInHierarchy).Select(part => part.Entity.Name + (part.isSeleted ? "*" : "")).Order());

    /// <summary>The names of what the host hears meanwhile.</summary>
    public string Hear(Action action)
    {
        Host.Messages.Clear();
        action();
        Settle();
        // LoadAllComplete is left out, so a load that ends meanwhile does not alter the text.
        // AddModelToMultiple gives plain "FoundModel".
        return string.Join(' ', Host.Names.Where(name => name != "LoadAllComplete"));
    }

    public string Open(string number) => Hear(() => Scenes.ChangeView(number));

    public string Command(string name, string data = "") => Hear(() => scenes.Command(name, data));

    /// <summary>Taps parts by their names; "-" is beside the body.</summary>
    public string Tap(string names) => Hear(() =>
    {
        // A name that is not in the registry becomes a click on null, which stands for a tap
        // beside the body. A mistyped part therefore raises no error. Several names are tapped in
        // a row and settled once, after the last.
        foreach (var name in names.Split(' ')) Clicks.singleClick(Registry.allModelData.GetValueOrDefault(name)?.Entity);
    });

    public void WaitFor(Func<bool> condition) => scenes.WaitFor(condition);

    /// <summary>What was asked for stands. The loader only hears of a view when its updates are over, and those take their time on other threads.</summary>
    public void Settle()
    {
        // The loader alone may look idle while a view is still being opened, so the switch and its
        // cached number are checked as well.
        scenes.WaitFor(() => !ViewSwitch.Current.IsOpening && !ViewSwitch.Current.IsCacheAppID() && !Loader.isBusy());
        scenes.Settle();
    }

    public void Dispose() => Content.Dispose();
}
