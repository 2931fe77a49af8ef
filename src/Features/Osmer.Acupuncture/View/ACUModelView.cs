/*
 * Runs the view of a body with acupuncture lines and points. The constructor looks up the lines
 * and makes the helpers; LoadAssetAfter then takes the acupuncture set, and HalfPostProcess hands
 * its data to LineManager and adds the plates. Messages enter through ReceiveMessage, which passes
 * picks to AcuPicks, point clicks to LineManager and the change between skin and anatomy to
 * AnatomySwitch. While a section is shown the body has scale zero, and poumianTempScale, non-null
 * for just that time, tells the other methods so.
 */
using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>The body with meridians and acupoints on its skin.</summary>
public sealed class ACUModelView : AnatomyModelView, IAcuAnatomyView, IAcupointView
{
    /// <summary>In an upright window a head is seen from a little farther, or the names of its points would have no room beside it.</summary>
    private const float HeadUpright = 0.66f, HeadFrom = 0.62f;

    /// <summary>So much further from the side, and from below, an exam shows what lies below the arm.</summary>
    private const float FurtherAside = MathF.PI / 9, FromBelow = MathF.PI / 16;

    /// <summary>The place that a point's camera text brings into the middle.</summary>
    private static readonly Vector3 LookedAt = new(0, 0, BodyMotion.StandardDepth);

    internal const string TrainType = "ANATOMY_TRAIN";

    private const float ResetDelay = 0.2f;
    private const int HiddenState = 0;

    private static readonly string[] AcupunctureSets = ["KWTM_ZhengJiu", "JPLC01", "ErXue"];

    private readonly AnatomySwitch anatomy;

    /// <summary>The size of the body while a section has its place.</summary>
    private Vector3? poumianTempScale;
    /// <summary>
    /// Read before the body is shrunk; set in HideBody and cleared in ShowBodyAgain, together with
    /// poumianTempScale.
    /// </summary>
    private touch_params? poseBehindSection;

    public ACUModelView(
        BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, List<string>? additionalEmergencyList = null, List<string>? additionalHideModelList = null)
        : base(scene, noun, id, location, 0, 0, 0, 0, additionalEmergencyList, additionalHideModelList)
    {
        AcuNoun = OsmerAcuNounDefined.GetInstance().GetAcuNounByNoun(noun) ?? new() { NounNo = noun };
        JlBuweiList = OsmerAcuJlBuweiDefined.GetInstance().GetJlListByIds(AcuNoun.JlList);
        LineManager = new ACULineManager(this);
        Picks = new AcuPicks(this);
        anatomy = new AnatomySwitch(this);
        // Inner courses, system lines and the walls come with the acupuncture set; they are shown and hidden as parts.
        var lineParts = LineManager.ACUSystemLineList.SelectMany(line => line.Parts).Concat([LineSurroundings.ChestWall, LineSurroundings.HipWall]);
        // TryAdd leaves parts that the model data already holds as they are; the line needs
        // JlBuweiList and LineManager from above.
        foreach (var part in JlBuweiList.SelectMany(row => NameLists.Split(row.Neibuxunxun)).Concat(lineParts)) _CurrentModelData.TryAdd(part, HiddenState);
        BeginWithOnlyLine();
    }

    public OsmerAcuNounDefinition AcuNoun { get; }

    public List<OsmerAcuJlBuweiDefinition> JlBuweiList { get; }

    public ACULineManager LineManager { get; }

    public AcuPicks Picks { get; }

    /// <summary>The acupuncture set, once it has loaded.</summary>
    public Entity? CurrenLoadBlueformSet { get; private set; }

    public IEnumerable<Entity> Spheres => CurrenLoadBlueformSet?.GetAllInChildren<acuParentCtrl>(includeInactive: true).SelectMany(point => point.qiu) ?? [];

    public ACUData? acuData => LineManager.AcuData;

    /// <summary>An exam has none: they would give the answers away.</summary>
    public AcuPlates? Plates { get; private set; }

    public GDFCManager? GDManager { get; private set; }

    public JLBJDManager? BJDManager { get; private set; }

    /// <summary>The user is asked to find the points.</summary>
    public bool IsExam { get; init; }

    public bool AnatomyFlag => anatomy.IsAnatomy;

    internal bool IsAnatomyShown => anatomy.IsShown;

    public override bool TakesPartsByTap => false;

    /// <summary>
    /// The timer queue is shared, so IndexNo keeps the timers of several views apart.
    /// </summary>
    private string ResetTimer => "DelayReset" + IndexNo;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    [Offered]
    public bool IsAnatoyMode() => AnatomyFlag;

    /// <summary>
    /// Compares names without regard to case: "multiple" gives Multiple, while an empty or unknown
    /// text gives None.
    /// </summary>
    public ACUMenuType GetMenuType() =>
        Enum.GetValues<ACUMenuType>().FirstOrDefault(type => type.ToString().Equals(AcuNoun.MenuType, StringComparison.OrdinalIgnoreCase), ACUMenuType.None);

    public override void LoadAssetAfter(Entity asset)
    {
        // Each set goes to the switch, also one that has nothing to do with acupuncture; what
        // follows is for a set whose name contains one of AcupunctureSets, until one has given its
        // data.
        anatomy.TakeSet(asset);
        if (acuData is not null || !AcupunctureSets.Any(asset.Name.Contains)) return;
        CurrenLoadBlueformSet = asset;
        if (State < ModelViewState.HalfPostProcess) EnterState(ModelViewState.HalfPostProcess);
        else HalfPostProcess();
    }

    public override void HalfPostProcess()
    {
        if (CurrenLoadBlueformSet is not { } set || ACUData.Of(set) is not { } data) return;
        foreach (var thing in data.LinesAndMarkers.Concat(data.qiu)) thing.Layer = ModelLayer;
        // The only line of a view stays the chosen one for the eye, also while one of its points is selected.
        if (JlBuweiList is [var only] && data.acuLineList.ElementAtOrDefault(only.JlId - 1) is { } line) line.Get<MeshDrawing>()!.Look = ACUData.ChosenOnSkin;
        LineManager.Init(data);
        set.AddComponent(new SphereSizes(data.qiu));
        if (!IsExam)
        {
            Plates = set.AddComponent(new AcuPlates(LineManager.ACUPointDic.Values, OsmerAcuSubmodelDefined.GetSubModelByQiu)
            {
                IsCrowded = vevaNoun.sceneType == SceneTYPE.ACU_ERXUE,
                IsSkinClear = () => GetModelIsTransprent(LineSurroundings.Chest),
            });
        }
    }

    /// <summary>The skin and the parts of system lines came after the set, and have just been reset.</summary>
    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        this.ShowSystemLinesAgain();
        LineManager.ApplyCourseAndUncovering();
    }

    public void DisplayInitACU()
    {
        this.initDisplay();
        LineManager.ResetBottomMenuToHomePage();
        Tell(FunctionID.ModelClick, SceneMessageCMD.Model3DAnatomyClickDisable);
    }

    public override void Reset()
    {
        // Clears poumianTempScale too, so that the check in the timer below sees only a section
        // opened after this reset.
        ShowBodyAgain();
        base.Reset();
        BeginWithOnlyLine();
        LineManager.Reset();
        GDManager?.Reset();
        BJDManager?.Reset();
        Tell(FunctionID.ModelClick, SceneMessageCMD.Model3DAnatomyClickDisable);
        anatomy.Reset();
        this.initDisplay();
        UpdateACURightMenu();
        // Read after BeginWithOnlyLine has set the starting selection; if another one is there 0.2
        // seconds later, the bottom menu is left as it is. The left menu is refreshed either way.
        var selection = LastSelection;
        // The menus hear of the reset after the view, and clear themselves. What was opened since then, as by a lesson, stays.
        Timers.registerOnetimeTimer(ResetTimer, ResetDelay, () =>
        {
            if (LastSelection == selection && poumianTempScale is null) LineManager.ResetBottomMenuToHomePage();
            UpdateACULeftMenu();
        });
    }

    /// <summary>Behind a section too, so that the body is there again as it was when a snapshot of now comes back.</summary>
    public override touch_params GetModelPosition() => poseBehindSection ?? base.GetModelPosition();

    public override void ChangeCamera(touch_params Params)
    {
        // The camera is applied to the body at its real size. Hiding it anew afterwards also makes
        // HideBody store the new pose, which GetModelPosition then reports.
        var isHidden = poumianTempScale is not null;
        ShowBodyAgain();
        base.ChangeCamera(Params);
        if (isHidden) HideBody();
    }

    public override void Exit()
    {
        Timers.cancelOnetimeTimer(ResetTimer);
        anatomy.Reset();
        base.Exit();
    }

    public void ChangeToAnatomyState() => anatomy.ToAnatomy();

    public void ChangeToACUState() => anatomy.ToSkin();

    /// <summary>
    /// The manager is made on the first call after the set has loaded, even a call with false as
    /// from HideAids; before that the call does nothing.
    /// </summary>
    public void ShowGDFCF(bool visible) => (GDManager ??= acuData is null ? null : new(this, acuData))?.SetShown(visible);

    public void ShowGDBJ(bool visible) => (BJDManager ??= acuData is null ? null : new(this, acuData))?.SetShown(visible);

    public void SetClickBJFCEnable(bool isActive)
    {
        GDManager?.SetClickEnable(isActive);
        BJDManager?.SetClickEnable(isActive);
    }

    public void ShowYinCangZheDang(bool visible) => LineManager.ShowYinCangZheDang(visible);

    /// <summary>
    /// Gives null for a sphere that LineManager does not know. ShowYinCangZheDang is switched off
    /// first and comes on again only if some line holds the point, after that line has been made
    /// the current one.
    /// </summary>
    public Acupoint? Uncover(string sphere)
    {
        if (LineManager.GetACUPointInfo(sphere) is not { parentCtrl: var point } asked) return null;
        ShowYinCangZheDang(false);
        LineManager.AskedPoint = asked;
        if (LineManager.AcuLineInfos.Find(line => line.QiuList.Contains(point)) is { } own)
        {
            LineManager.SetCurrentLine(own.JlInfo.JlId - 1);
            ShowYinCangZheDang(true);
        }
        var camera = OsmerAcuSubmodelDefined.GetSubModelByQiu(sphere)?.acu_camera ?? "";
        return new Acupoint(point.qiu, point.zhen, asked.IsBelowArm ? FromAside(camera) : camera);
    }

    public void HideAids()
    {
        ShowGDFCF(false);
        ShowGDBJ(false);
    }

    /// <summary>A glide moves only the body, so it must allow for where the parts stand in it by now.</summary>
    public void GlideTo(string camera)
    {
        if (BodyPose.Read(camera) is not { } pose || ModelOperatorHandle is not { } handle) return;
        var turn = Angles.FromEuler(PublicTools.vector2Vecotor(pose.parent_rot));
        var (scale, body) = (PublicTools.vector2Vecotor(pose.parent_scale), PublicTools.vector2Vecotor(pose.child_pos));
        // Turns the way from the body's origin to the looked-at place back into the body's own
        // axes and compares its height with the scaled limit. Unturned, at scale 2 and with the
        // body at height -1.4, the place is 1.4 above the origin; the limit is 1.24, so it counts
        // as head.
        var isHead = Vector3.Transform(LookedAt - body, Quaternion.Inverse(turn)).Y > HeadFrom * scale.Y;
        // Size and distance from LookedAt shrink by the same factor, so the place stays in the
        // middle: 2 becomes 1.32 and -1.4 becomes -0.924, still 0.7 of the scale.
        if (isHead && !UIManager.IsHorizontal) (scale, body) = (scale * HeadUpright, Vector3.Lerp(LookedAt, body, HeadUpright));
        pose.parent_scale = PublicTools.Vector2vecotor(scale);
        // Takes off the offset of modelParent, scaled and turned like the body; with that offset
        // zero, parent_pos is just the body's position.
        pose.parent_pos = PublicTools.Vector2vecotor(body - Vector3.Transform(handle.modelParent.Transform.LocalPosition * scale, turn));
        ChangeCameraAnim(pose.ToString());
    }

    public void ShowNeiBuXunXing(bool visible) => LineManager.ShowNeiBuXunXing(visible);

    public void UpdateACURightMenu()
    {
        Tell(FunctionID.AcuRightMenu, SceneMessageCMD.RefreshUIStatus);
        Tell(FunctionID.AcuQiuRightMenu, SceneMessageCMD.RefreshUIStatus);
    }

    public void UpdateACULeftMenu() => Tell(FunctionID.AcuLeftMenu, SceneMessageCMD.RefreshUIStatus);

    /// <summary>Spheres and markers are too small to be hit exactly: a tap near one, or on its plate, means it.</summary>
    public override Entity? FindClickModelByMousePosition(Vector3 position)
    {
        var hit = base.FindClickModelByMousePosition(position);
        var isMarker = hit?.Get<ModelBtoHigh>() is not null && hit.Tag != ACUData.SphereTag;
        if (!isMarker && !EventController.Instance.isUiCover())
        {
            // A plate comes first, then on the skin a measure or landmark nearby, and last the
            // exact hit.
            hit = Plates?.Pick(new(position.X, position.Y), AnatomyFlag)
                ?? (AnatomyFlag ? null : PartPicker.FindBeside(Camera.Main(Scene.SceneRoot.World), position, IsMeasureOrLandmark))
                ?? hit;
        }

        // Looking has an effect here: the sphere hit becomes the Centre of its point, which
        // SelectOwn later keeps in sight in an upright window.
        if (hit is { Tag: ACUData.SphereTag } && LineManager.GetACUPointInfo(hit.Name) is { } point) point.Centre = hit;
        return hit;
    }

    public override void Select(OsmerSelectInformation cur)
    {
        base.Select(cur);
        this.SelectOwn(cur);
    }

    public override void UnSelect(OsmerSelectInformation cur, bool force)
    {
        if (!this.UnSelectOwn(cur, force)) base.UnSelect(cur, false);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // These four end the section before anything else is done, so a pick or a step back acts
        // on a visible body.
        if (cmd is SceneMessageCMD.AcuQiuSelect or SceneMessageCMD.UnDo or SceneMessageCMD.ReDo or SceneMessageCMD.ClosePouMian) ShowBodyAgain();
        switch (cmd)
        {
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { data: OsmerSelectClickBackEvent step } record && AcuPicks.IsOne(record):
                if (cmd == SceneMessageCMD.UnDo) Picks.Undo(step);
                else Picks.Redo(step);
                break;
            case SceneMessageCMD.CancelSelect when !AnatomyFlag:
                break;
            // Sent back to this view in the name of AcuSearchMenu, so that TakePick treats it like
            // a choice from the search menu. An unknown name goes to the base class.
            case SceneMessageCMD.SearchACU when para is string name && !StringUtils.isNull(name) && LineManager.GetACUPointInfo(name) is not null:
                SendMessageInModelView(FunctionID.AcuSearchMenu, Id, SceneMessageCMD.AcuQiuSelect, name);
                break;
            case SceneMessageCMD.SetAcu3DRightMenuState when AnatomyMenuState.Read(para) is { } state:
                if (state) ChangeToAnatomyState();
                else ChangeToACUState();
                break;
            case SceneMessageCMD.ShowPouMian:
                // Stopped first, or the glide could go on after HideBody has stored the pose.
                StopCameraAnim();
                HideBody();
                break;
            default:
                base.ReceiveMessage(source, cmd, para);
                if (TakePick(source, cmd, para)) UpdateACURightMenu();
                break;
        }
    }

    internal void Tell(FunctionID target, SceneMessageCMD cmd, object? para = null) => SendMessageInModelView(Id, target, cmd, para);

    /// <summary>
    /// Returns whether the right menus must be refreshed. For a point the source matters: one from
    /// AcuQiuRightMenu is selected directly with the camera, one from the search menu or a click
    /// goes through ACUPointClick, and one from elsewhere is left alone.
    /// </summary>
    private bool TakePick(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd, para)
        {
            case (SceneMessageCMD.AcuQiuSelect, string name) when source == FunctionID.AcuQiuRightMenu:
                LineManager.SetACUPointStatus(name, ACUStatus.Selelct, CameraFoucs: true);
                return true;
            case (SceneMessageCMD.AcuQiuSelect, string name) when source is FunctionID.AcuSearchMenu or FunctionID.ModelClick:
                LineManager.ACUPointClick(name, source == FunctionID.AcuSearchMenu);
                return true;
            // AcuPicks.Make sends this same command in the view's name; without the check on the
            // source each pick would start another one.
            case (SceneMessageCMD.AcuPick, OsmerSelectInformation pick) when source != Id:
                Picks.Make(CanvasKWTM.AcuSelectString, pick);
                return true;
            case (SceneMessageCMD.AcuPaiSelect, Entity plate):
                LineManager.ACUPaiClick(plate);
                return true;
            case (SceneMessageCMD.GDFCSelect, Entity marker):
                GDManager?.GDClick(marker.Name);
                return true;
            case (SceneMessageCMD.AcuBJDSelect, Entity marker):
                BJDManager?.JLBZClick(marker.Name);
                return true;
            default:
                return cmd == SceneMessageCMD.AcuLineSelect;
        }
    }

    /// <summary>The arm is but a shadow here, and the folds around the armpit would hide a point to which nothing else leads the eye.</summary>
    private static string FromAside(string camera)
    {
        if (BodyPose.Read(camera) is not { } pose) return camera;
        var turn = Angles.FromEuler(PublicTools.vector2Vecotor(pose.parent_rot));
        // The right factor acts first: 20 degrees about the body's own upright axis, then 11.25
        // degrees about the X axis.
        var further = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -FromBelow) * Quaternion.CreateFromAxisAngle(Vector3.Transform(Vector3.UnitY, turn), FurtherAside);
        pose.parent_rot = PublicTools.Vector2vecotor(Angles.ToEuler(further * turn));
        // The position turns about LookedAt by the same rotation, so a body standing exactly there
        // does not move.
        pose.parent_pos = pose.child_pos = PublicTools.Vector2vecotor(LookedAt + Vector3.Transform(PublicTools.vector2Vecotor(pose.child_pos) - LookedAt, further));
        return pose.ToString();
    }

    private void HideBody()
    {
        // A second call must not get past this, or it would store zero as the size of the body.
        if (poumianTempScale is not null || ModelOperatorHandle?.newEntita.Transform is not { } body) return;
        poseBehindSection = base.GetModelPosition();
        (poumianTempScale, body.LocalScale) = (body.LocalScale, Vector3.Zero);
    }

    private void ShowBodyAgain()
    {
        if (poumianTempScale is { } scale) ModelOperatorHandle!.newEntita.Transform.LocalScale = scale;
        (poumianTempScale, poseBehindSection) = (null, null);
    }

    private void BeginWithOnlyLine()
    {
        // Just notes the line as the last selection, without calling Select. The index has no
        // change behind a colon, so UnSelect will show the line rather than hide it.
        if (JlBuweiList is [var only]) SetToLastSelectInformation(new OsmerSelectInformation(OsmerSelectType.ACULine, CellText.Of(only.JlId - 1)));
    }

    private static bool IsMeasureOrLandmark(Entity thing) => thing.Tag is ACUData.MeasureTag or ACUData.LandmarkTag;
}
