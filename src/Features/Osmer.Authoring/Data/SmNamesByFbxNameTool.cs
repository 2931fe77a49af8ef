/*
 * Reads and writes fbx_tool_models, the table that ties each part to its model file. Init loads
 * the rows not marked as deleted into live, and the two Get methods search only there. The inserts
 * and the delete go straight to both databases through UpdateDataTools and leave live as it was,
 * so a caller that has written must call Clear; the next GetInstance then loads afresh.
 */
namespace Osmer.Authoring;

/// <summary>Keeps which parts each model file holds. A part that has gone keeps its rows, marked as deleted.</summary>
public sealed class SmNamesByFbxNameTool
{
    public const string TableName = "fbx_tool_models", PrimaryKey = "model_name";

    private readonly List<FbxToolModelsDefinition> live = [];

    public static SmNamesByFbxNameTool GetInstance()
    {
        var tool = ViewerContext.Current.Shared<SmNamesByFbxNameTool>();
        // An empty list counts as not loaded, so Clear is enough to force a reload, and a table
        // without live rows is queried again on each call.
        if (tool.live.Count == 0) tool.Init();
        return tool;
    }

    public void Init()
    {
        Clear();
        live.AddRange(
            from row in UpdateDataTools.ExecuteQuery($"select * from fbx_tool_models where lower(is_delete) = 'n'")
            select new FbxToolModelsDefinition(
                row["fbx_name"], row[PrimaryKey], row["blueform_name"], row["parent"], row["model_parent_name"], row["update_time"], row["is_delete"]));
    }

    public List<FbxToolModelsDefinition> GetDefinitionsByFbxName(string fbxName) => live.FindAll(row => row.FbxName == fbxName);

    public List<string> GetModelNamesByFbxName(string fbxName) => GetDefinitionsByFbxName(fbxName).ConvertAll(row => row.ModelName);

    public void InsertByAddModelData(string fbxName, FbxToolModelOperaItem fbxToolModelOperaItem) => Insert(fbxName, fbxToolModelOperaItem.ModelName, "");

    public void InsertBySplitModelData(string fbxName, FbxToolModelOperaItem fbxToolModelOperaItem)
    {
        // Without targets the part would be retired with nothing in its place.
        // UpdateFbxToolRelationData throws for such an entry before it comes here.
        if (fbxToolModelOperaItem.SplitModelList.Count == 0)
        {
            EngineLog.Error("这个模型不属于拆分模型的模式---" + fbxToolModelOperaItem.ModelName);
            return;
        }

        // Each statement commits by itself unless the caller has opened Together, which is what
        // keeps the targets and the retired part in step.
        foreach (var target in fbxToolModelOperaItem.SplitModelList) Insert(fbxName, target, fbxToolModelOperaItem.ModelName);
        DeleteByDeleteModelData(fbxName, fbxToolModelOperaItem);
    }

    /// <summary>Retires the part in every file that has it.</summary>
    public void DeleteByDeleteModelData(string fbxName, FbxToolModelOperaItem fbxToolModelOperaItem)
    {
        var (name, now) = (fbxToolModelOperaItem.ModelName, PublicTools.GetUpdateTime());
        UpdateDataTools.NounUpdateExecuteQuery(database => $"update {database}.fbx_tool_models set is_delete = 'Y', update_time = {now} where model_name = {name}");
    }

    public void Clear() => live.Clear();

    private static void Insert(string fbxName, string name, string replaced)
    {
        // Taken once, outside the lambda, which runs once for each database; so both rows carry
        // the same time.
        var now = PublicTools.GetUpdateTime();
        UpdateDataTools.NounUpdateExecuteQuery(database =>
            $"insert into {database}.fbx_tool_models (fbx_name, blueform_name, model_name, model_parent_name, update_time, is_delete) values ({fbxName}, '', {name}, {replaced}, {now}, 'N')");
        // Whoever loads a part by its name, as isolating does, looks its set up there.
        if (UpdateDataTools.ExecuteQuery($"select 1 from veva_blueform where blueform_name = {fbxName} and model_name = {name}").Count == 0)
            UpdateDataTools.NounUpdateExecuteQuery(database => $"insert into {database}.veva_blueform (blueform_name, model_name) values ({fbxName}, {name})");
    }
}
