using System.Numerics;
using System.Text.RegularExpressions;
using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Models;

/// <summary>Helps an author to pose the body of the base scene about one part, and to keep that pose with a key.</summary>
public static partial class CameraPosing
{
    /// <summary>The sets whose parts have shifts of their own: where these stand isn't where they are seen.</summary>
    private static readonly string[] animModels = ["GG", "JR", "rendai"];

    extension(CameraParamsOpera camera)
    {
        /// <summary>Makes the body turn and grow about this part.</summary>
        [Offered]
        public void SetRotateOnBZJG(string name)
        {
            if (!ModelControll.AllParts.TryGetValue(name, out var part)) return;
            if (part.Transform.LocalPosition != Vector3.Zero && new DbUpdateDaoImpl().GetBlueformNameBySmName(name) is var set && animModels.Contains(set))
                osmer_log.error_log($"模型本身有坐标偏移量，请检查===找美术组更新position或模型====={name}====预制体名称==={set}");
            else
                CentreOn(part);
        }

        /// <summary>Stands the body upright, about the part that was selected first.</summary>
        public void SetRotateOnShiTu()
        {
            if (TouchController.instance.ModelParent is not { } models) return;
            TouchController.instance.SetTransformRotateAround(models.Entity, BodyMotion.StandardDepth);
            if (ModelControll.instance?.selection_scene_model_name is [var first, ..]) CentreOn(first);
        }

        /// <summary>Shows one part alone.</summary>
        [Offered]
        public void jgISO(string name)
        {
            if (ModelControll.instance is not { } registry) return;
            registry.InitModelState();
            registry.CancleSelect();
            registry.ChooseModelByName(name);
            registry.ISO();
        }

        /// <summary>Centres the body on a part of the view; from then on the key F writes the camera into the view's row.</summary>
        [Offered]
        public void RegisterF_WriteCameraParams(string nounNo)
        {
            var database = DBUtils._DBInstance();
            if (database.GetDataByProperty<veva_noun>($"select * from veva_noun where nounNo = {nounNo}") is not [var view, ..])
            {
                EngineLog.Error("not found Noun from veva_noun table");
                return;
            }

            var centre = camera.GetModelsRandomModel(view.submodelList);
            LoadBlueform.instance?.ModelCenter = centre;
            if (ModelControll.instance?.getLastChoose() is null)
            {
                EngineLog.Error($"not choose any model from noun: {view.nounNo} - {view.nounName}");
                return;
            }

            camera.SetRotateOnShiTu();
            // A name keeps its first handler, which would write into the view that was recorded before.
            EventController.Instance.systemKeyEventQueue.removeController($"RegistKeyWithName__{Key.F}");
            ConcreteEventController.Instance.RegisterKeyCodeEvent(Key.F, _ =>
            {
                database.UpdateCameraParams("veva_noun", "camera_params", camera.GetCamera(), "nounNo", view.nounNo);
                osmer_log.osmer_write_log($"update cameraParam {view.nounNo} - {view.nounName}");
            }, isStartAdd: false, isAddFilter: false);
        }

        /// <summary>Selects any part of a view's list but its last one.</summary>
        public Model? GetModelsRandomModel(string submodelList)
        {
            var names = QuotedName().Matches(submodelList);
            return names.Count == 0 ? null : ModelControll.instance?.ChooseModelByName(names[Random.Shared.Next(names.Count - 1)].Groups[1].Value);
        }
    }

    [GeneratedRegex("\"([^\"]*)\"")]
    private static partial Regex QuotedName();

    /// <summary>A part without a place of its own has its centre in the content.</summary>
    private static void CentreOn(Model part)
    {
        var centre = part.Transform.LocalPosition;
        if (centre == Vector3.Zero)
        {
            if (new DbUpdateDaoImpl().selectModelPosition(part.Entity.Name) is not { } stored) return;
            centre = PublicTools.Parse(stored);
        }

        TouchController.instance.ModelParent?.LocalPosition = -centre;
    }
}
