/*
 * Exchanges whole parts for their cut copies in the registry's name table, so that a lookup by the
 * usual name finds the copy while the cut lasts. initCutModelData swaps in the cuts that have no
 * sourceModel yet; ClearCutModelList swaps back, unloads the copies' assets and empties the list.
 * Both work on the list in PublicData, and sourceModel carries the whole part from one to the
 * other.
 */
namespace Osmer.Viewer.Models;

/// <summary>Lets cut copies take the places of their parts in the registry, and gives the places back.</summary>
public static class RegistryCuts
{
    private const string CopySuffix = "(Clone)";
    private const string Unknown = "未找到对应切割的原模型-----";

    private static List<CutModelClass> Cuts => PublicData.instance?.CutedModelsList ?? [];

    extension(ModelControll registry)
    {
        public void initCutModelData()
        {
            foreach (var cut in Cuts.Where(cut => cut.sourceModel is null)) SwapIn(registry, cut);
        }

        public void ClearCutModelList()
        {
            Guard.Run(() => EventCenter.Broadcast(EventType.InitModel), "the end of all cuts");
            foreach (var cut in Cuts)
            {
                Guard.Run(() => SwapOut(registry, cut), $"removing the cut copy '{cut.ModelName}'");
                ViewerContext.Current.Neighbours.Loader.UnloadSecondAssets(cut.ModelName);
            }

            Cuts.Clear();
        }
    }

    private static void SwapIn(ModelControll registry, CutModelClass cut)
    {
        var name = cut.model.Name.Replace(CopySuffix, "");
        if (name is "KuanGu_L" or "KuanGu_R") name = name.Replace("KuanGu_", "KuanGu_ChiGu_");
        if (!registry.allModelData.TryGetValue(name, out var whole))
        {
            // sourceModel stays null here, so the next initCutModelData tries this cut again.
            EngineLog.Error(Unknown + name);
            return;
        }

        // The whole gives up its name before the copy takes it: "X(Clone)" becomes "X", and the
        // former "X" becomes "X##".
        whole.Entity.Name = name + "##";
        cut.sourceModel = whole;
        cut.model.Name = name;
        var copy = cut.model.GetOrAdd<Model>();
        copy.isCut = true;
        registry.allModelData[name] = copy;
    }

    private static void SwapOut(ModelControll registry, CutModelClass cut)
    {
        var name = cut.model.Name;
        // The suffix goes on first, so that the copy has left the name when the whole takes it
        // back.
        cut.model.Name = name + CopySuffix;
        if (cut.sourceModel is { IsDestroyed: false } whole && registry.allModelData.ContainsKey(name))
        {
            whole.Entity.Name = name;
            registry.allModelData[name] = whole;
        }
        else
        {
            EngineLog.Error(Unknown + name);
        }

        cut.model.SetParent(cut.father, keepWorldPose: false);
        cut.father.Destroy();
    }
}
