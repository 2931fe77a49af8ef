using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Models;

/// <summary>Selects parts of the registry by their names, reads the selection, and brings a saved one back.</summary>
public static class RegistrySelection
{
    extension(ModelControll registry)
    {
        public List<string> selection_list => registry.selection_scene_model_name.ConvertAll(part => part.Entity.Name);

        [Offered]
        public List<Model> getSelects() => registry.selection_scene_model_name;

        [Offered]
        public Model get_selection_list(int index) => registry.selection_scene_model_name[index];

        /// <summary>The pieces of one structure count as one.</summary>
        [Offered]
        public int CountSelectedStructures() =>
            registry.selection_scene_model_name.DistinctBy(part => part.isIndependent ? part.Entity.Name : $"{part.parentModelName}/").Count();

        public Model? getLastChoose() => registry.selection_scene_model_name.LastOrDefault();

        public string? getLastChooseModelName() => registry.getLastChoose()?.Entity.Name;

        /// <summary>The right menu to which a part belongs; -1 for an unknown one.</summary>
        [Offered]
        public int GetModelRmID(string name) => PublicTools.GetModelRmID(name);

        /// <summary>The cut hip bone goes by the name of its pubis.</summary>
        [Offered]
        public void SpecialModel(ref string name)
        {
            if (name is "KuanGu_L_C" or "KuanGu_R_C") name = name.Replace("KuanGu_", "KuanGu_ChiGu_");
        }

        /// <summary>Selects these parts of the view besides those that are selected.</summary>
        public List<Model> AddModelToMultiple(IEnumerable<string> names)
        {
            var parts = Find(registry.currentModelData, names);
            using var batch = PartBatch.Begin();
            foreach (var part in parts) registry.Light(part, [part]);
            return parts;
        }

        /// <summary>Marks the shown ones among these parts red, or takes the mark off; returns those that it marked.</summary>
        [Offered]
        public List<Model> SelectModels(IEnumerable<string> names, bool active)
        {
            registry.Multi_Selection = true;
            var parts = Find(registry.allModelData, names).FindAll(part => part.isActive);
            var look = PartLook.Own;
            foreach (var part in parts)
            {
                if (active) part.BecomeDisplay();
                part.BecomeNormal();
                if (active) part.BecomeRed(ref look);
            }

            registry.Multi_Selection = false;
            return active ? parts : [];
        }

        /// <summary>Of the view's parts only these are shown; selection and looks stay.</summary>
        [Offered]
        public void SelectModelsNotBecomeHight(IEnumerable<string> names)
        {
            using var batch = PartBatch.Begin();
            registry.ApplyOnModels(registry.currentModelData.Keys, part => part.BecomeHide());
            registry.ShowModelByNames(names.Where(registry.currentModelData.ContainsKey));
        }

        /// <summary>Selects these parts with their groups, to show them alone.</summary>
        [Offered]
        public void ModelSearchIsoModels(IEnumerable<string> names)
        {
            registry.CancleSelect();
            foreach (var part in Find(registry.currentModelData, names)) registry.Light(part, registry.RelationModelChoose(part));
        }

        /// <summary>Makes these parts the selection, as they look now, and tells the host of those that are lit.</summary>
        public void Recovery_selection_list(IEnumerable<string> names)
        {
            var neighbours = ViewerContext.Current.Neighbours;
            var parts = Replace(registry, names);
            if (neighbours.Search.isSelectLayer || registry.searchMulState || neighbours.Landmarks.IsSingleMode) return;
            foreach (var part in parts.Where(part => part.isSeleted)) ModelClickController.instance?.SetModelInfo(part);
        }

        /// <summary>The same for a snapshot; of several parts the host hears in one message.</summary>
        public void Recovery_shot_selection_list(IReadOnlyCollection<string>? names)
        {
            if (names is null) return;
            if (names.Count <= 1)
            {
                registry.Recovery_selection_list(names);
                return;
            }

            Replace(registry, names);
            registry.RecoverySelectModelNamesToRnMulti(string.Join(',', names));
        }

        public void SendCancelModelNamesToRnMulti(string? names) => TellNames(SceneInnerMessage.removeMutiChooseElements, names);

        public void RecoverySelectModelNamesToRnMulti(string? names) => TellNames(SceneInnerMessage.RecoverySelectModelNamesToRnMulti, names);
    }

    private static List<Model> Find(Dictionary<string, Model> table, IEnumerable<string> names)
    {
        List<Model> parts = [];
        foreach (var name in names)
        {
            if (table.TryGetValue(name, out var part)) parts.Add(part);
            else osmer_log.error_log($"not found: {name} when select");
        }

        return parts;
    }

    private static List<Model> Replace(ModelControll registry, IEnumerable<string> names)
    {
        List<Model> parts = [];
        registry.ApplyOnModels(names, parts.Add);
        registry.selection_scene_model_name.Clear();
        registry.selection_scene_model_name.AddRange(parts);
        return parts;
    }

    private static void TellNames(SceneInnerMessage message, string? names) => VexaMessageManager.Instance?.SendMessageToRn(message, new JObject
    {
        ["littleMap"] = "",
        ["model_Id"] = "",
        ["ModelName"] = names ?? "",
        ["Chinese"] = "",
        ["English"] = "",
        ["Note"] = "",
    });
}
