using Newtonsoft.Json.Linq;
using Osmer.Viewer.Models;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    private const int MuscleMenu = 3;

    /// <summary>What was last found about a part, for the host.</summary>
    protected JObject? data_obj { get; private set; }

    protected SubmodelDefinition? tempInfo { get; private set; }

    /// <summary>All that is known about a part, or nothing when the content doesn't know it.</summary>
    public JObject? GetModelInfo(Model model)
    {
        var name = model.Entity.Name;
        tempInfo = FindDefinition(name);
        if (tempInfo is not { } info) return null;
        osmer_log.osmer_write_log($"================================={name} {model.Transform.Position}  {model.Transform.LocalPosition}");
        return data_obj = new JObject
        {
            ["littleMap"] = info.partion_name,
            ["model_Id"] = info.sm_name,
            ["ModelName"] = PublicTools.GetModelNameWithNoPrefix(name),
            ["English"] = info.sm_en_name ?? "",
            ["IsCut"] = model.isCut,
            ["Note"] = info.sm_description,
            ["Chinese"] = info.sm_ch_name ?? "",
            ["IsMuscle"] = info.rm_id == MuscleMenu,
        };
    }

    /// <summary>Tells the host which part was chosen.</summary>
    public void SendModelInfo(string modelName)
    {
        if (FindDefinition(modelName) is not { } info) return;
        VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.model, new JObject
        {
            ["ModelName"] = PublicTools.GetModelNameWithNoPrefix(modelName),
            ["English"] = info.sm_en_name ?? "",
            ["Chinese"] = Osmer_DirFiles.ToSixteen(info.sm_ch_name) ?? "",
        });
    }

    public void SendClickBlank() => VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.ClickBlank, "");

    /// <summary>Tells the host that the view stands, so that it can take its loading screen away.</summary>
    public void SendEndTitleMsg() => Scene.TellTitle();

    /// <summary>The view calls <see cref="SendEndTitleMsg"/> itself when its content is ready, so its scene doesn't.</summary>
    public virtual bool TellsTitle => false;

    /// <summary>The prefix with which the name of a part begins, or an empty text.</summary>
    public string FindPreFixString(string modelName) =>
        PublicTools.PrefixList.FirstOrDefault(prefix => modelName.StartsWith(prefix, StringComparison.Ordinal), "");

    private static SubmodelDefinition? FindDefinition(string name)
    {
        var known = PublicTools.GetModelNameWithNoPrefix(name);
        var definition = SubmodelDefined.GetInstance().GetDefByName(known);
        if (definition is null) osmer_log.osmer_write_log($"==============not found SubmodelDefinition==============={name}======removePrefixName==={known}");
        return definition;
    }
}
