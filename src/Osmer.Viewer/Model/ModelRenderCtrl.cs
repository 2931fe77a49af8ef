using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>The parts that are shown and hidden together with one part: all loaded members of its group, or it alone.</summary>
public sealed class ModelRenderCtrl
{
    private readonly Model owner;
    private readonly string[] memberNames;

    public ModelRenderCtrl(Model model)
    {
        owner = model;
        memberNames = model.isIndependent ? [] : FindMemberNames(model);
        if (!Members().Any()) EngineLog.Error("renderers.Count=0的model name-----" + model.Entity.Name);
        InitRenderType(model);
    }

    /// <summary>The members that are loaded now, in the order of the group's list.</summary>
    public IEnumerable<EntitaRenderer> renderers => Members().Select(member => member.Renderer);

    /// <summary>The part itself, or the only member of its group.</summary>
    public EntitaRenderer? mainRenderer
    {
        get
        {
            Model? only = null;
            var count = 0;
            foreach (var member in Members())
            {
                if (member.Entity.Name == owner.Entity.Name) return member.Renderer;
                only = member;
                count++;
            }

            return count == 1 ? only!.Renderer : null;
        }
    }

    public void InitRenderType(Model model)
    {
        var sceneType = SceneTypeOf(model);
        foreach (var member in Members()) member.Renderer.InitRenderType(sceneType);
    }

    public void SetVisible(bool visible, Model model)
    {
        var sceneType = SceneTypeOf(model);
        foreach (var member in Members())
        {
            member.Renderer.InitRenderType(sceneType);
            member.Renderer.SetVisible(visible);
            member.SetModelVisileState(visible);
            member.current_state_index = visible ? -1 : 0;
        }
    }

    public void SetSingleVisible(bool visible) => mainRenderer?.SetVisible(visible);

    private static string[] FindMemberNames(Model model)
    {
        var names = VevaSubmodeParentDefined.GetInstance(true).GetChildModelListByParentName(model.parentModelName ?? "");
        return model.isPrefix ? Array.ConvertAll(names, name => model.prefix + name) : names;
    }

    private static string? SceneTypeOf(Model model)
    {
        if (model.CurrentModelView is { } view) return view.vevaNoun.sceneType;
        var scenes = SceneManagement.instance;
        return (scenes.CurrentSubScene ?? scenes.CurrentMainScene)?.SceneType;
    }

    /// <summary>Looked up each time, for members come and go with the sets that are loaded.</summary>
    private IEnumerable<Model> Members()
    {
        if (owner.isIndependent)
        {
            yield return owner;
            yield break;
        }

        var table = owner.CurrentModelView?.GetCurrentModelData() ?? ModelControll.AllParts;
        foreach (var name in memberNames)
            if (table.TryGetValue(name, out var member) && !member.IsDestroyed) yield return member;
    }
}
