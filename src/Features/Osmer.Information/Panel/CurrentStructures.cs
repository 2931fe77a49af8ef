using Newtonsoft.Json.Linq;
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>What the panel is about: the selected structures, the names to show and the tabs that go with them.</summary>
public sealed class CurrentStructures(BaseModelView view)
{
    private const int IntroductionText = 8;

    /// <summary>The model whose side stands behind the names.</summary>
    private string sideOf = "";
    private ResModelParentDefinition? chosenLevel;

    public static string IntroductionTitle => MultiLanguageSystem.Instance.GetTxtContent(IntroductionText);

    /// <summary>What is known about each of the current structures.</summary>
    public List<JObject> current_model_message_data_list { get; private set; } = [];

    public List<Model> currentModelList { get; private set; } = [];

    public List<string> currentModelNameList { get; set; } = [];

    /// <summary>The structure whose other side is selected with it: it is named without a side.</summary>
    public string OneOfPair { get; set; } = "";

    /// <summary>The tabs on show; nothing before the first structure.</summary>
    public List<ModelMenu>? modelMenus { get; set; }

    /// <summary>The name as the content has it; whoever sets another one no longer speaks of one side.</summary>
    public string ChineseStr
    {
        get;
        set => (field, sideOf) = (value, "");
    } = "";

    public string EnglishStr { get; set; } = "";

    /// <summary>The level that is told about instead of a single structure, in the language of the moment.</summary>
    public ResModelParentDefinition? Level => chosenLevel is null ? null : ResModelParentDefined.GetInstance().GetDefinitionByName(chosenLevel.name);

    public string Title => SideNames.WithSide(ChineseStr, sideOf);

    /// <summary>The line under the name. In the English content both names are English; the Chinese one stands there then.</summary>
    public string SecondName => SideNames.WithSide(EnglishStr == ChineseStr ? FindChineseName() : EnglishStr, sideOf);

    /// <summary>Makes one structure the current one; false when the view doesn't have it.</summary>
    public bool Choose(string modelName)
    {
        if (view.GetModelByName(modelName) is not { } model)
        {
            EngineLog.Error("not found model : chooseModelName: " + modelName);
            return false;
        }

        var known = view.GetModelInfo(model);
        chosenLevel = null;
        currentModelList = [model];
        currentModelNameList = [modelName];
        current_model_message_data_list = known is null ? [] : [known];
        if (known is null)
        {
            EngineLog.Error("not found current_model_message_data : chooseModelName: " + modelName);
            // Whatever stood there was about another structure.
            (modelMenus, ChineseStr, EnglishStr) = ([], "", "");
            return true;
        }

        var name = (string)known["ModelName"]!;
        modelMenus = ModelMessageDefined.GetInstance().getMenuList(name);
        if ((bool)known["IsMuscle"]!) MuscleAnimations.HandleAnimationContent(name, modelMenus);
        (ChineseStr, EnglishStr) = ((string)known["Chinese"]!, (string)known["English"]!);
        sideOf = modelName == OneOfPair ? "" : name;
        return true;
    }

    /// <summary>Takes the tabs of a view or of any other key that the content knows.</summary>
    public void ChooseKey(string key, string title) =>
        (modelMenus, ChineseStr, EnglishStr) = (ModelMessageDefined.GetInstance().getMenuList(key), title, "");

    /// <summary>Takes a level above the structure; one without a description keeps the structure's tabs.</summary>
    public void ChooseLevel(ResModelParentDefinition level)
    {
        (chosenLevel, ChineseStr, EnglishStr) = (level, level.ch_name, level.en_name);
        // Left and right have the same caption, so the parts tell which is meant.
        if (currentModelNameList is [var part, ..] && (SideNames.IsOneSided(level.name) || IsOneSide([.. currentModelNameList], MembersOf(level)))) sideOf = part;
        if (level.description.Length > 0) modelMenus = [IntroductionOf(level)];
    }

    /// <summary>
    /// The level whose parts, as far as the view has them, are just the selected ones, be it on one side: "Deltoid" for its three heads.
    /// Below the levels of the layer tree come the groups that only people speak of, such as "Rotator cuff".
    /// </summary>
    public ResModelParentDefinition? FindLevel()
    {
        if (currentModelNameList is not [var first, _, ..]) return null;
        var selected = currentModelNameList.ToHashSet();
        var groups = ResModelParentDefined.GetInstance();
        var level = groups.GetDefinitionByName(SubmodelDefined.GetInstance().GetDefByName(first)?.layer_parent_name);
        while (level is not null)
        {
            var members = MembersOf(level);
            if (members.IsSupersetOf(selected))
            {
                if (members.Count == selected.Count || IsOneSide(selected, members)) return level;
                break;
            }

            level = groups.GetDefinitionByName(level.parent_name);
        }

        // In a view that lacks some of their parts two may look the same; the one that it shows more of is likelier.
        return groups.GetSpokenGroups(first).FindAll(group => MembersOf(group) is var members && (members.SetEquals(selected) || IsOneSide(selected, members)))
            .MinBy(group => group.load_model_list.Length);
    }

    /// <summary>The tab with the text of a level.</summary>
    internal static ModelMenu IntroductionOf(ResModelParentDefinition level) => new()
    {
        type = MenuType.text,
        res_fy_name = IntroductionTitle,
        res_fy_icon_url = ViewerContext.Current.Servers.Resources + "/icon/xinxi.png",
        select_icon_url = ViewerContext.Current.Servers.Resources + "/icon/xinxi_select.png",
        content = new TextContent { text = level.description },
    };

    /// <summary>Forgets the structures; names and tabs are replaced with the next selection.</summary>
    public void Clear()
    {
        current_model_message_data_list.Clear();
        currentModelList.Clear();
        currentModelNameList.Clear();
    }

    /// <summary>The name of a part or a group in the Chinese content, unless it is the one that is shown already.</summary>
    internal static string FindChineseName(string name, string shown)
    {
        var database = DatabaseFiles.Current[PublicData.instance!.dbPath];
        var rows = database.Run($"select sm_ch_name as name from veva_submodel where sm_name = {name}");
        if (rows.Count == 0) rows = database.Run($"select ch_name as name from res_model_parent where name = {name}");
        return rows is [var row, ..] && row["name"] != shown ? row["name"] : "";
    }

    /// <summary>Whether the parts are the whole left or right half of a level that has nothing in the middle.</summary>
    private static bool IsOneSide(HashSet<string> parts, HashSet<string> members) =>
        parts.Count > 1 && members.All(SideNames.IsOneSided) && members.GroupBy(SideNames.SideOf).Any(parts.SetEquals);

    private HashSet<string> MembersOf(ResModelParentDefinition level) =>
        [.. level.load_model_list.Split(',', StringSplitOptions.TrimEntries).Where(name => view.GetModelByName(name) is not null)];

    private string FindChineseName()
    {
        if (chosenLevel?.ch_name == ChineseStr) return FindChineseName(chosenLevel.name, ChineseStr);
        if (current_model_message_data_list is not [var known] || (string?)known["Chinese"] != ChineseStr) return "";
        return FindChineseName(Json.TextOf(known["model_Id"]), ChineseStr);
    }
}
