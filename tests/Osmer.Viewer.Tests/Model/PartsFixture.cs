using System.Numerics;
using Osmer.Features;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Models;

/// <summary>The usual scene of a body over five balls in a row: three bones that stand for themselves and the two heads of a muscle.</summary>
public sealed class PartsFixture : IDisposable
{
    private const float Distance = 0.3f;
    private static readonly string[] Names = ["Arm", "Leg", "Rib", "Head_1", "Head_2"];

    private readonly SampleContent content;

    public PartsFixture(string states = """{"Arm":-1,"Leg":-1,"Rib":-1,"Head_1":-1,"Head_2":-1}""", bool isLandscape = false, string moreRows = "")
    {
        content = new SampleContent(Host);
        SampleContent.Run(content.ChinesePath, $"""
            create table veva_submode_parent (parent text, parent_ch_name text, model_list text);
            insert into veva_submode_parent values ('Biceps', '肱二头肌', 'Head_1,Head_2');
            insert into veva_submodel (sm_name, sm_en_name, sm_ch_name, parent, position) values ('Head_1', '', '', 'Biceps', ''), ('Head_2', '', '', 'Biceps', ''),
                ('Arm', 'Humerus', '肱骨', '', ''), ('Leg', 'Femur', '股骨', '', '(0.3, 0, 0)');
            insert into veva_blueform values ('GG', 'Arm'), ('GG', 'Leg'), ('GG', 'Rib'), ('JR', 'Head_1'), ('JR', 'Head_2');
            insert into veva_noun (id, nounNo, nounName, sceneType, submodelList, secondLoad, is_delete) values (11, 'BODY', 'body', 'MODELS', '{states}', 'GG', 'n');
            {moreRows}
            """);
        Scenes = new SceneFixture(viewer: content.Viewer);
        _ = new UiSystem(World, UiFolder.Find());
        FeatureList.PlugIn(content.Viewer.Context.Neighbours);
        SceneFeatures.Current.AddFunction((view, line) => new TopParentChildLevelMenuFunction(view, line.Id, Heard));
        content.Viewer.Context.Neighbours.Ui.Initialize();
        content.Viewer.Context.Neighbours.Ui.InitExtension();
        UIManager.InitScreenOrientation(isLandscape);
        BodyStage.Build(World);
        // Taps and places are those of the plain picture.
        RoomFit.Of(World)!.Enabled = false;
        Scenes.WaitForBase();
        View = Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
    }

    public SceneFixture Scenes { get; }

    public AnatomyModelView View { get; private set; }

    public World World => content.Viewer.World;

    /// <summary>The Chinese and the English content database.</summary>
    public string[] Databases => [content.ChinesePath, content.EnglishPath];

    public TestHost Host { get; } = new();

    /// <summary>Parts that the next view gets only by <see cref="BringLateParts"/>.</summary>
    public string[] Late { get; set; } = [];

    /// <summary>How much lower the arm hangs in the next view than in the first.</summary>
    public float ArmsDrop { get; set; }

    /// <summary>What the menu above the body was told, with what.</summary>
    public List<(SceneMessageCMD Command, object? Parameter)> Heard { get; } = [];

    public string Selected => View.SelectManager.GetCurrentSelectionInformation()!.GetCurrentModelSelectState();

    /// <summary>The look of every part: * lit, ~ faded, - hidden.</summary>
    public string Looks => string.Join(' ', Names.Where(View.CurrentModelData.ContainsKey).Select(Look));

    public string Look(string name)
    {
        var part = View.CurrentModelData[name];
        Assert.Equal(part.isActive, part.Entity.ActiveInHierarchy);
        return name
            + (part.currentSelectType == ModelSelectType.Highlight ? "*" : "")
            + (part.currentTransType == ModelTransType.Transparent ? "~" : "")
            + (part.isActive ? "" : "-");
    }

    /// <summary>Does steps: a name chooses a part, "?a" looks it up, "+a,b" chooses some parts of a menu, "-a,b" takes parts off, and the others are commands.</summary>
    public void Do(string steps)
    {
        foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (step is "undo" or "redo")
                View.SendMessageInModelView(View.Id, FunctionID.Record, step == "undo" ? SceneMessageCMD.ExecuteUndoCmd : SceneMessageCMD.ExecuteRedoCmd);
            else if (step is "multi" or "single")
                Send(SceneMessageCMD.SetMultiSelectionMode, step == "multi");
            else if (step == "beside")
                Send(SceneMessageCMD.CancelSelect);
            else if (step[0] == '?')
                Send(SceneMessageCMD.ModelClick, step[1..], FunctionID.SearchFunction);
            else if (step[0] == '+')
                Send(SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent("group", "", [.. step[1..].Split(',')]), FunctionID.Layer);
            else if (step[0] == '-')
                Send(SceneMessageCMD.HideModelsInView, step[1..].Split(',').ToList());
            else if (Enum.TryParse<OsmerSelectType>(step, out var command))
                Send(SceneMessageCMD.SelectionModelOperator, command);
            else
                Send(SceneMessageCMD.ModelClick, step);
        }
    }

    /// <summary>Opens another scene of the body over this one.</summary>
    public AnatomyModelView Open(BaseOsmerScene scene)
    {
        scene.SceneBuild();
        Scenes.Scenes.AddScene(scene, AddScentType.Overlay);
        Scenes.Settle();
        View = (AnatomyModelView)scene.modelViewList[0];
        View.ShowModelbyAsset(MakeSet(Names.Except(Late)));
        content.Viewer.Context.Neighbours.Loader = new Loading(Late.Length > 0);
        Scenes.Loader.Finish();
        Scenes.Settle();
        Assert.Equal(ModelViewState.Run, View.State);
        return View;
    }

    /// <summary>The rest has loaded behind the running view.</summary>
    public void BringLateParts()
    {
        View.ShowModelbyAsset(MakeSet(Late));
        content.Viewer.Context.Neighbours.Loader = new Loading(false);
        Late = [];
        Scenes.Settle();
    }

    public AnatomyModelView Open(MarkerEntity bookmark, PPTRkeyMode mode = PPTRkeyMode.CopyPTT) =>
        Open(new ViewScene(SceneTable.Find("MODELS")!, bookmark, mode));

    public void Send(SceneMessageCMD command, object? parameter = null, FunctionID source = FunctionID.CurrentScence) =>
        View.SendMessageInModelView(source, View.Id, command, parameter);

    /// <summary>Clicks at the middle of a part, or beside the body.</summary>
    public void Tap(string? name)
    {
        var point = name is null ? new Vector2(20, 20) : Place(name);
        World.Input.MouseMove(point);
        World.Input.MouseDown(MouseButton.Left);
        content.Viewer.Frames(2);
        World.Input.MouseUp(MouseButton.Left);
        content.Viewer.Frames(2);
    }

    public Vector2 Place(string name)
    {
        var point = Camera.Main(World)!.WorldToScreen(View.CurrentModelData[name].Transform.Position);
        return new(point.X, point.Y);
    }

    /// <summary>Long enough for the next tap to be one of its own.</summary>
    public void Rest() => content.Viewer.Frames(30);

    public void Dispose() => content.Dispose();

    private Entity MakeSet(IEnumerable<string> names)
    {
        var set = new Entity(World, "GG", View.ModelOperatorHandle!.modelParent);
        var mesh = MeshShapes.Ball(0.1f, 8);
        foreach (var name in names)
        {
            var part = new Entity(World, name, set);
            part.Transform.LocalPosition = new Vector3((Array.IndexOf(Names, name) - 2) * Distance, name == "Arm" ? -ArmsDrop : 0, 0);
            part.AddComponent(new MeshDrawing { Mesh = mesh });
            part.AddComponent(new MeshCollider { Mesh = mesh });
            part.AddComponent<Model>();
        }

        set.AddComponent<ADDModelANDcollider>();
        return set;
    }

    private sealed class Loading(bool isBusy) : IModelLoader
    {
        bool IModelLoader.isBusy() => isBusy;
    }

    private sealed class TopParentChildLevelMenuFunction(BaseModelView view, FunctionID id, List<(SceneMessageCMD, object?)> heard)
        : BaseNoUIModelFuction(view, id, true)
    {
        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para) => heard.Add((cmd, para));
    }
}
