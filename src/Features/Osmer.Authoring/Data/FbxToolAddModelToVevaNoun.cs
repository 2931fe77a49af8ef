/*
 * Holds the rows of veva_noun that aren't deleted in memory, so that searches for a part need no
 * query. GetInstance fills the list when it is empty, and Init reads it anew. After a change to
 * the table, either UpdateSubmodelListByNoun adjusts one entry or Forget empties the list for the
 * next GetInstance to fill.
 */
namespace Osmer.Authoring;

/// <summary>Keeps the live views at hand, and finds those that list a part.</summary>
public sealed class FbxToolAddModelToVevaNoun
{
    public const string TableName = "veva_noun", PrimaryKey = "nounNo";

    private readonly List<FbxToolNounDefinition> views = [];

    private static FbxToolAddModelToVevaNoun Shared => ViewerContext.Current.Shared<FbxToolAddModelToVevaNoun>();

    public static FbxToolAddModelToVevaNoun GetInstance()
    {
        if (Shared.views.Count == 0) Shared.Init();
        return Shared;
    }

    public void Init()
    {
        Clear();
        views.AddRange(
            from row in UpdateDataTools.ExecuteQuery($"select nounNo, nounName, sceneType, label, is_delete, submodelList from veva_noun where lower(is_delete) = 'n'")
            select new FbxToolNounDefinition
            {
                NounNo = row[PrimaryKey],
                NounName = row["nounName"],
                SceneType = row["sceneType"],
                Label = row["label"],
                IsDelete = row["is_delete"],
                SubmodelList = row["submodelList"],
            });
    }

    /// <summary>Without a state, the part may have any.</summary>
    public List<FbxToolNounDefinition> GetNounDefinitionsByModelName(string modelName, string? state) =>
        views.FindAll(view => !UpdateDataTools.FilterSceneTypeList.Contains(view.SceneType) && Lists(view, modelName, state));

    public void UpdateSubmodelListByNoun(string noun, string submodelList)
    {
        // Changes only this list, not the database. The entry is replaced by a copy, so lists that
        // share the old one keep its old parts; an unknown number is ignored.
        if (views.FindIndex(view => view.NounNo == noun) is >= 0 and var place) views[place] = views[place] with { SubmodelList = submodelList };
    }

    public IReadOnlyList<FbxToolNounDefinition> GetAll() => views;

    public void Clear() => views.Clear();

    /// <summary>Clears it without reading it first.</summary>
    internal static void Forget() => Shared.Clear();

    internal static bool Lists(FbxToolNounDefinition view, string modelName, string? state)
    {
        var number = UpdateDataTools.ReturnModelStateByChModelState(state);
        // The quotes make the whole name count: "Femur" isn't found in "LeftFemur". An empty
        // number leaves the key ending at the colon, which fits any state. The text must have no
        // space after the colon.
        var key = $"\"{modelName}\":{number}";
        if (view.SubmodelList.IndexOf(key, StringComparison.Ordinal) is not (>= 0 and var start)) return false;
        // The state 2 is not the beginning of 20.
        return number.Length == 0 || view.SubmodelList.AsSpan(start + key.Length) is not [>= '0' and <= '9', ..];
    }
}
