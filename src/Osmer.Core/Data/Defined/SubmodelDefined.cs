namespace Osmer.Core.Data;

/// <summary>All parts of the body by their model name.</summary>
public sealed class SubmodelDefined() : DefinitionTable(submodel)
{
    public const string submodel = "veva_submodel";
    public const string PrimaryKey = "sm_name";

    private readonly Dictionary<string, string> soloRelations = [];
    private Dictionary<string, SubmodelDefinition> list = [];

    public static SubmodelDefined GetInstance() => Loaded<SubmodelDefined>();

    /// <summary>Reads the table, then calls back a frame later.</summary>
    public IEnumerator<Step?> Initialize(Action callback)
    {
        if (!DefinedManager.IsParsed(submodel))
        {
            Initialize();
            yield return null;
        }
        callback();
    }

    public SubmodelDefinition? GetDefByName(string? name) => name is null ? null : GetAllSubModelInfo().GetValueOrDefault(name);

    public Dictionary<string, SubmodelDefinition> GetAllSubModelInfo()
    {
        Initialize();
        return list;
    }

    /// <summary>The parent part for each part that is shown within it when it shall stand alone.</summary>
    public Dictionary<string, string> GetAllsoloRelationInfos()
    {
        Initialize();
        return soloRelations;
    }

    public bool GetInDependentBoolByModelName(string modelName) => GetAllsoloRelationInfos().ContainsKey(modelName);

    public string GetParentNameByModelName(string modelName) => GetAllsoloRelationInfos().GetValueOrDefault(modelName, "");

    /// <summary>The statement that applies a change row of the server to the table, or none.</summary>
    public SqlStatement? GetSqlByUpdateData(IncrementalDataDefinition change)
    {
        if (change.Data is null) return null;
        var row = new SubmodelDefinition(change.Data);
        var oldName = change.Old is null ? "" : new SubmodelDefinition(change.Old).sm_name;
        return ChangeRowSql.For(change.Type, submodel, PrimaryKey, StringUtils.isNull(oldName) ? row.sm_name : oldName, row.sm_name,
        [
            ("sm_name", row.sm_name),
            ("sm_ch_name", row.sm_ch_name),
            ("sm_en_name", row.sm_en_name),
            ("sm_description", row.sm_description),
            ("right_menu_name", row.right_menu_name),
            ("layer", $"{row.layer}"),
            ("partion_name", row.partion_name),
            ("rm_id", $"{row.rm_id}"),
            ("position", row.position),
            ("parent", row.parent),
            ("support_solo", row.support_solo),
            ("label", row.label),
            ("update_time", row.update_time),
        ]);
    }

    protected override void Read(DbRows rows)
    {
        var before = list;
        list = new Dictionary<string, SubmodelDefinition>(rows.Count);
        soloRelations.Clear();
        foreach (var row in rows)
        {
            var definition = Definition(row);
            if (!string.IsNullOrWhiteSpace(definition.parent)) soloRelations.TryAdd(definition.sm_name, definition.parent);
            // The layer tree outlives the rows that it has marked.
            if (list.TryAdd(definition.sm_name, definition)) definition.LayerInfo = before.GetValueOrDefault(definition.sm_name)?.LayerInfo;
        }
        osmer_log.osmer_write_log($"模型信息字典长度---{list.Count}");
    }

    private static SubmodelDefinition Definition(DbRow row) => new()
    {
        sm_name = row["sm_name"],
        sm_ch_name = row["sm_ch_name"],
        sm_en_name = row["sm_en_name"],
        sm_description = row["sm_description"],
        right_menu_name = row["right_menu_name"],
        layer = row.Number("layer"),
        partion_name = row["partion_name"],
        rm_id = row.Number("rm_id"),
        position = row["position"],
        parent = row["parent"],
        layer_parent_name = row["layer_parent_name"],
        support_solo = row["support_solo"],
        label = row["label"],
        update_time = row["update_time"],
    };
}
