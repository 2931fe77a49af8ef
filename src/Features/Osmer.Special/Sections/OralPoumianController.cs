/*
 * Puts the sections of a structure in front of a view's own body and takes them away again.
 * Opening a content notes the state that it changes, loads the models and then shows the panel,
 * whose buttons come back here to show one row; Back or Close ends this. The field open marks the
 * whole span: while it is null Back and Close do nothing, and while it is set a second opening is
 * ignored. Choose takes the same path from a stored choice. WriteCameraParams stands apart and
 * steps through the table by keys.
 */
using Osmer.Information;
using Osmer.Special;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Relations;

namespace Osmer.Module;

/// <summary>Shows the sections of a structure in a view without a scene, and brings that view back.</summary>
public sealed class OralPoumianController
{
    /// <summary>
    /// Replaces the touch controller's maxZoom while sections are open; Close puts zoomBefore back.
    /// </summary>
    private const float ZoomLimit = 60;

    private OralPouMianContent? open;
    private float zoomBefore;
    private bool hadMainCanvas;
    private Model? shown;
    private string firstPlane = res_oral_poumian.Coronal;

    public static OralPoumianController Instance => ViewerContext.Current.Shared<OralPoumianController>();

    /// <summary>The row at which the recording of cameras stands.</summary>
    public int indexValue { get; private set; }

    /// <summary>The sections are still being fetched.</summary>
    internal bool IsLoading { get; private set; }

    /// <summary>A lesson shows it without the panel.</summary>
    internal bool IsAlone
    {
        // The value is kept even when there is no panel yet, for the panel reads it in its Init; a
        // panel that already exists is told at once.
        get;
        set
        {
            field = value;
            UIManager.GetModule<OralPoumianPanel>()?.StandAlone(value);
        }
    }

    /// <summary>The section that is shown, or will be; nothing while the view's own body is.</summary>
    internal OralSectionChoice? Choice => open?.oralList is [var first, ..] sections
        ? new(first.sm_name ?? "", sections.Find(row => row.model_name == shown?.Entity.Name)?.model_type ?? firstPlane)
        : null;

    public void ShowOralPoumianModel(OralPouMianContent data)
    {
        if (open is not null) return;
        // Must come before the zoom, the canvas and the models are changed, since Back returns to
        // this shot.
        ShotManager.instance.SaveMainSceneShot();
        (open, IsLoading, zoomBefore, hadMainCanvas) = (data, true, TouchController.instance.maxZoom, UIFunction.instance?.canvas_main.ActiveSelf == true);
        TouchController.instance.maxZoom = ZoomLimit;
        UIFunction.instance?.SetMainCanvasActive(false);
        ModelMessageController.Instance.HideModelMessagePanel();
        ViewerContext.Current.Neighbours.Models.SetClickActive(false);
        Load(data.oralList ?? [], () =>
        {
            // The load may end after Close, or after other sections were opened. Comparing with
            // data drops such a late answer, so no panel comes up for sections that are no longer
            // open.
            if (open != data) return;
            IsLoading = false;
            UIManager.ShowModule(UIModuleName.OralPoumianPanelH, new object[] { data, firstPlane });
        });
    }

    internal void Choose(OralSectionChoice wanted)
    {
        // With nothing open Choice is null and the names differ, but Back then returns without
        // doing anything.
        if (wanted.Structure != Choice?.Structure) Back();
        if (ModelMessageDefined.GetInstance().getMenuList(wanted.Structure).Find(tab => tab.type == MenuType.KQPM)?.content is not OralPouMianContent sections) return;
        // Set only after Back, because Close resets it to Coronal. If the models are still loading
        // and no panel exists, the callback of the load opens the panel with this plane.
        firstPlane = wanted.Plane;
        if (open is null) ShowOralPoumianModel(sections);
        else UIManager.GetModule<OralPoumianPanel>()?.Choose(wanted.Plane);
    }

    /// <summary>Shows one section alone.</summary>
    public Model? ShowOralPoumianModel(Oral model)
    {
        // Checked before anything is hidden, so a row whose model isn't in the registry leaves the
        // view as it was and gives null.
        if (ModelControll.instance is not { } registry || registry.allModelData.GetValueOrDefault(model.model_name ?? "") is not { } section) return null;
        registry.CancleSelect();
        // Takes away the section shown before as well as the body, so that only the new one
        // remains.
        registry.SetModelsVisible([.. registry.allModelData.Values.Where(part => part.isActive)], false);
        section.BecomeDisplay();
        section.BecomeNormal();
        ReadCameraParams(model.camera_params);
        return shown = section;
    }

    public static void ReadCameraParams(string? camera_params) => CameraParamsOpera.instance?.ChangeCamera(camera_params);

    /// <summary>Brings the view back; false when that is there already.</summary>
    public bool Back()
    {
        if (open is null) return false;
        // Close clears open and shown but leaves hadMainCanvas alone, so the next line can still
        // put the canvas back as it was.
        Close();
        UIFunction.instance?.SetMainCanvasActive(hadMainCanvas);
        ShotManager.instance.RecoveryMainSceneShot();
        return true;
    }

    /// <summary>Ends the sections without bringing the view back.</summary>
    public void Close()
    {
        if (open is null) return;
        // Nothing has been shown if this comes before the load ends, and a model shown earlier may
        // be gone by now.
        if (!shown.IsGone()) shown!.BecomeHide();
        (open, shown, IsLoading, firstPlane, TouchController.instance.maxZoom) = (null, null, false, res_oral_poumian.Coronal, zoomBefore);
        UIManager.HideModule(UIModuleName.OralPoumianPanelH, true);
        ViewerContext.Current.Neighbours.Models.SetClickActive(true);
    }

    /// <summary>For authors: Space and G step through all sections, and F stores the camera and goes on.</summary>
    [Offered]
    public void WriteCameraParams()
    {
        var database = DBUtils._DBInstance();
        // Of several rows with the same model_name only the first is kept, which fits Store: it
        // writes back by that name and not by id.
        List<Oral> rows = [.. database.ExecuteQuery($"select * from res_oral_poumian").DistinctBy(row => row["model_name"])
            .Select(row => new Oral { id = row["id"], model_name = row["model_name"], camera_params = row["camera_params"] })];
        if (rows.Count == 0) return;
        Load(rows, () => Show(0));
        var keys = ConcreteEventController.Instance;
        keys.RegisterKeyCodeEvent(Key.F, _ => Store(), isStartAdd: true, isAddFilter: false);
        keys.RegisterKeyCodeEvent(Key.Space, _ => Show(indexValue + 1), isStartAdd: false, isAddFilter: false);
        keys.RegisterKeyCodeEvent(Key.G, _ => ShowBefore(), isStartAdd: false, isAddFilter: false);

        // Going forward wraps round: with 3 rows, index 3 becomes 0. Going back doesn't, for -1 %
        // 3 stays -1 and would be no valid index; hence the check in ShowBefore.
        Model? Show(int index) => ShowOralPoumianModel(rows[indexValue = index % rows.Count]);

        void ShowBefore()
        {
            if (indexValue > 0) Show(indexValue - 1);
        }

        void Store()
        {
            if (CameraParamsOpera.instance is not { } camera || ModelControll.instance is not { } registry) return;
            // Has to run before Show moves indexValue on. The camera goes into the row in memory
            // as well as into the table, so stepping back to this section uses the new one.
            database.UpdateCameraParams("res_oral_poumian", "camera_params", rows[indexValue].camera_params = camera.GetCamera(), "model_name", rows[indexValue].model_name!);
            if (Show(indexValue + 1) is { } next) registry.ChooseModel(next);
            osmer_log.error_log($"{registry.selection_scene_model_name.Count}");
            camera.SetRotateOnShiTu();
        }
    }

    private static void Load(List<Oral> sections, Action loaded) => LoadBlueform.instance?.LoadModelforView(
        PublicData.instance?.vevaNoun?.nounNo ?? "", VevaBlueformDefined.GetInstance().GetBlueformNamesByModelNames(sections.Select(row => row.model_name ?? "")), null,
        loaded, isUnload: false, stime: -1);
}
