using System.Diagnostics;

namespace Osmer.Viewer.Models;

/// <summary>The rules by which a chosen part of the registry is selected or released, with its group.</summary>
public static class RegistryChoice
{
    private const string LayerMenu = "1";

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    extension(ModelControll registry)
    {
        /// <summary>Several parts may be selected; meanwhile most views have no left menu.</summary>
        public bool Multi_Selection
        {
            get => registry.is_multi_Mode;
            set
            {
                registry.is_multi_Mode = value;
                if (PublicData.instance?.vevaNoun?.nounNo is { } view and not "VEVA0001" && !view.Contains("QUYU00")) Neighbours.Toolbar.SetLeftMenuButtonActive(!value);
            }
        }

        public void SetMultiSelection(bool select) => registry.is_multi_Mode = select;

        /// <summary>After hiding or fading several parts, the next tap begins a new selection.</summary>
        public void CheckSelection()
        {
            if (!registry.IsSelectionLock || !registry.is_multi_Mode) return;
            registry.CancelHighOnSelectionList();
            registry.IsSelectionLock = false;
        }

        /// <summary>Chooses a tapped object, and hides it in quick hide.</summary>
        public SubmodelDefinition? ChooseModel(Entity picked)
        {
            if (picked.Get<Model>() is not { } part) return null;
            registry.ChooseModel(part);
            if (registry.isHideChoose)
            {
                EngineLog.Write("速隐藏 模型 " + picked.Name);
                Neighbours.Toolbar.HideTapped();
            }

            return SubmodelDefined.GetInstance().GetDefByName(picked.Name);
        }

        public void ChooseModel(Model part)
        {
            var start = Stopwatch.GetTimestamp();
            registry.currModel = part;
            if (registry.is_multi_Mode) Toggle(registry, part);
            else ChooseAlone(registry, part);
            osmer_log.osmer_write_log($"e-s:{(long)Stopwatch.GetElapsedTime(start).TotalMilliseconds}------");
        }

        /// <summary>Chooses among all registered parts.</summary>
        public Model? ChooseModelByName(string name) => Choose(registry, registry.allModelData.GetValueOrDefault(name));

        /// <summary>Chooses among the parts of the current view.</summary>
        public Model? getModelByName(string name) => Choose(registry, registry.currentModelData.GetValueOrDefault(name));

        /// <summary>The same, but a part that is selected stays so.</summary>
        [Offered]
        public Model? IsChooseModelByNameSelect(string name) =>
            registry.currentModelData.GetValueOrDefault(name) is { isSeleted: true } part ? part : registry.getModelByName(name);

        /// <summary>Returns the part only when the content knows it.</summary>
        public Model? ChooseModelnoSetRotate(Entity picked)
        {
            if (picked.Get<Model>() is not { } part) return null;
            registry.ChooseModelNoSetRotate(part);
            return SubmodelDefined.GetInstance().GetDefByName(picked.Name) is null ? null : part;
        }

        /// <summary>Selects or releases the part without its group; the body keeps its centre.</summary>
        public void ChooseModelNoSetRotate(Model part)
        {
            var selection = registry.selection_scene_model_name;
            if (!registry.is_multi_Mode && selection.Count > 0 && !selection.Contains(part)) registry.CancleSelect();
            if (selection.Remove(part)) part.BecomeNormal();
            else registry.Light(part, [part]);
        }

        /// <summary>Shows and lights a part; what goes with it joins the selection.</summary>
        internal void Light(Model part, List<Model> group)
        {
            registry.selection_scene_model_name.AddRange([.. group.Where(member => !registry.selection_scene_model_name.Contains(member))]);
            part.BecomeDisplay();
            part.BecomeHight();
        }
    }

    private static Model? Choose(ModelControll registry, Model? part)
    {
        if (part is not null) registry.ChooseModel(part);
        return part;
    }

    private static void ChooseAlone(ModelControll registry, Model part)
    {
        if (registry.selection_scene_model_name.Count > 0)
        {
            if (Neighbours.Search.isSelectLayer) registry.CancleSelect();
            else registry.CancelHighOnSelectionList();

            // Only a faded part, or one that a feature has lit, is still marked.
            if (part.isSeleted)
            {
                part.BecomeNormal();
                TouchController.instance.SetChangeRotateCenter(null);
                return;
            }
        }

        Select(registry, part);
    }

    private static void Toggle(ModelControll registry, Model part)
    {
        if (Scene.SceneManagement.instance.LayerMenuState != LayerMenu) DissolveGroupsOf(registry, part);
        if (!registry.selection_scene_model_name.Contains(part)) Select(registry, part);
        else if (part.isSeleted) Release(registry, part);
        else registry.Light(part, []);
    }

    private static void Select(ModelControll registry, Model part)
    {
        registry.Light(part, registry.RelationModelChoose(part));
        TouchController.instance.SetChangeRotateCenter(part);
    }

    private static void Release(ModelControll registry, Model part)
    {
        part.BecomeNormal();
        var group = registry.RelationModelChoose(part);
        if (!group.Exists(member => member.isSeleted)) registry.selection_scene_model_name.RemoveAll(group.Contains);
    }

    private static void DissolveGroupsOf(ModelControll registry, Model part)
    {
        foreach (var group in registry.mulModelList.FindAll(group => group.Count > 1 && group.Contains(part)))
        {
            var members = group.Where(member => !member.IsGone()).ToList();
            foreach (var member in members) member.BecomeNormal();
            registry.selection_scene_model_name.RemoveAll(members.ToHashSet().Contains);
            registry.SendCancelModelNamesToRnMulti(string.Join(',', members.Select(member => member.Entity.Name)));
        }
    }
}
