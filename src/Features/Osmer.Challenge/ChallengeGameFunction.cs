using System.Numerics;
using Osmer.Module;

namespace Osmer.Challenge;

/// <summary>The game's hand on the body: opens the panel, knows which part is lit, and hides what lies over an answer.</summary>
public sealed class ChallengeGameFunction(AnatomyModelView mv, FunctionID fid, GameDataJson json, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    /// <summary>Of the free room: a fingertip hits what fills the first, and what fills the second still has its surroundings.</summary>
    private const float LeastShare = 0.15f, MostShare = 0.5f;

    /// <summary>So far from the middle of the room an answer comes to lie, in shares of it.</summary>
    private const float FromMiddle = 0.22f;

    private const float SameScale = 0.01f, ComingSeconds = 1.5f;

    private Routine? coming;

    /// <summary>How large the game has left the body, and how large the student wants it, once he has zoomed.</summary>
    private float? givenScale, ownScale;
    private UIPanelProxy? currentUIPanelProxy;
    private string[] _oldHideModelList = [];

    /// <summary>Another part is lit, or none.</summary>
    public event Action? PickChanged;

    public GameDataJson GameDataJson => json;

    /// <summary>The part that is lit; empty when none is.</summary>
    public string boneName
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            PickChanged?.Invoke();
        }
    } = "";

    /// <summary>The student sees the game: it is in front, no other view is about to take its place, and nothing has called him away.</summary>
    public bool IsPlayed => GetScene() is { State: OsmerSceneState.Run, IsLeaving: false } scene && !ViewSwitch.Current.IsOpening && !scene.SceneRoot.World.IsLeftAlone;

    private string ModelType => json.challengeTollgate!.modelType;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        currentUIPanelProxy = UiManager.CreateUComponentAgent<ChallengeGamePanel>(this, null, EventActive, UIDisplayArea.Left, -1);

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        GetScene().SceneRoot.World.Routines.Start(GetScene().SceneRoot, BeginWhenLoaded());
    }

    /// <summary>False while no game has begun.</summary>
    public bool AskToLeave(Action agreed) => currentUIPanelProxy?.GetPanel() is ChallengeGamePanel panel && panel.AskToLeave(agreed);

    public override void Exit()
    {
        base.Exit();
        // The game that replaces this one may have begun already.
        if (ChallengeGameControler.Instance.info == json) ChallengeGameControler.Instance.info = null;
    }

    public override void Reset() => boneName = "";

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        boneName = (cmd, para) switch
        {
            (SceneMessageCMD.CancelSelect, _) => "",
            (SceneMessageCMD.SingleSelectModelRMUpdate, SelectionInformation { SelectionModelNameList: [var only] }) => only,
            (SceneMessageCMD.BzJgSelect or SceneMessageCMD.CldSelect, string name) => name,
            _ => boneName,
        };
    }

    /// <summary>Lights a part as a tap would, so that the view and the game agree on what is picked; without a name nothing is lit.</summary>
    public void SelectHighModel(string? modelName)
    {
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.CancelSelect);
        if (modelName is null || !mv.CurrentModelData.ContainsKey(modelName)) return;
        SendMessageInModelView(mv.Id, ModelType == challengeTollgate.Models ? SceneMessageCMD.ModelClick : SceneMessageCMD.BzJgSelect, modelName);
    }

    /// <summary>
    /// Brings the region of an answer into the picture, from the side for which the answers are laid bare unless it lies at the other.
    /// What is seen there already stays, and so does the student's own zoom. In the very middle the answer would be given away.
    /// </summary>
    public void ShowRegion(string answer)
    {
        if (mv.ModelOperatorHandle?.newEntita.Transform is not { } body || BodyPose.Read(mv.vevaNoun.camera_params) is not { } pose) return;
        coming?.Stop();
        coming = GetScene().SceneRoot.World.Routines.Start(this, Steps());

        IEnumerator<Step?> Steps()
        {
            // The question's panel may have another size.
            yield return RoomFit.WhenStill(body.Entity.World);
            if (RoomFit.Of(body.Entity.World) is not { } fit || mv.GetModelByName(answer)?.Entity is not { } part) yield break;
            if (givenScale is { } given && MathF.Abs(body.LocalScale.X / given - 1) > SameScale) ownScale = body.LocalScale.X;
            var rotation = new CloseLook(mv).SideOf([answer], Angles.FromEuler(PublicTools.vector2Vecotor(pose.parent_rot)));
            var usual = new BodyStance(PublicTools.vector2Vecotor(pose.parent_pos), rotation, ownScale ?? PublicTools.vector2Vecotor(pose.parent_scale).X);
            var middle = body.ToLocal(Bounds.Of(part).Centre);
            // What lies high on the body comes to lie high in the picture, or half of that would be empty. The screen's right is −x.
            var side = Vector3.Transform(middle - body.ToLocal(Bounds.Of(body.Entity).Centre), usual.Rotation);
            var place = (side is { X: 0, Y: 0 } ? Vector2.UnitY : Vector2.Normalize(new Vector2(-side.X, side.Y))) * FromMiddle;
            var stance = fit.StanceShowing(body, [part], usual, LeastShare, ownScale is null ? MostShare : 1, place);
            givenScale = stance.Scale;
            body.Entity.World.Tweens.Stop(body);
            yield return BodyGlide.Fly(body, stance, middle, ComingSeconds);
        }
    }

    public void HideModels(string? modelNames)
    {
        _oldHideModelList = modelNames?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];
        mv.SetModelsVisible(_oldHideModelList.Select(NameInView), false);
    }

    public void RecoveryHideModels()
    {
        mv.SetModelsVisible(_oldHideModelList.Select(NameInView), true);
        _oldHideModelList = [];
    }

    /// <summary>Takes the game's own scene away, and no other.</summary>
    public void Exitgame()
    {
        var (scenes, own) = (SceneManagement.instance, GetScene());
        _oldHideModelList = [];
        if (own.IsLeaving) return;
        if (scenes.getCurrentScene() == own) scenes.RemoveScene();
        else scenes.RemoveSceneInBackGround(own);
    }

    /// <summary>Some views load their last sets behind the first picture; an answer, or what covers it, may be in those.</summary>
    private IEnumerator<Step?> BeginWhenLoaded()
    {
        yield return null;
        yield return Step.Until(() => !SceneManagement.instance.Loader.IsDownloadingOrLoading(GetScene()));
        currentUIPanelProxy?.resetData(this, true);
    }

    /// <summary>Where a view of landmarks or structures has no bones of its own, it uses those of the skeleton under their plain names.</summary>
    private string NameInView(string name) =>
        ModelType != challengeTollgate.Models && !name.Contains("mesh") && $"GX{ModelType}_{name}" is var own && mv.CurrentModelData.ContainsKey(own) ? own : name;
}
