/*
 * Carries an author's decisions about parts into submodelList, the JSON text in veva_noun that
 * maps each part of a view to the number of its state. UpdateFbxToolRelationData takes the
 * decisions in order and, for each, changes the file's rows first and the views second. The three
 * noun updates read a view's list with PartsOf, change it and hand it to Store, which writes both
 * databases and the cached view. An exception from any step undoes the whole run, because it all
 * happens within Together.
 */
using Newtonsoft.Json;

namespace Osmer.Authoring;

/// <summary>Rewrites the lists of parts that the views have.</summary>
public static partial class UpdateDataTools
{
    /// <summary>Carries all that the author has decided about a model file into the tables: whole, or not at all.</summary>
    public static void UpdateFbxToolRelationData(string fbxName, IEnumerable<FbxToolModelOperaItem> operaResultList) => Together(() =>
    {
        var files = SmNamesByFbxNameTool.GetInstance();
        foreach (var entry in operaResultList)
        {
            switch (entry.DataOperaType)
            {
                case FbxToolModelOperaType.Add:
                    files.InsertByAddModelData(fbxName, entry);
                    UpdateNounByAddModelData(entry);
                    break;
                case FbxToolModelOperaType.Split when entry.SplitModelList.Count == 0:
                    throw new InvalidDataException("这个模型不属于拆分模型的模式---" + entry.ModelName);
                case FbxToolModelOperaType.Split:
                    files.InsertBySplitModelData(fbxName, entry);
                    UpdateNounBySplitModelData(entry);
                    break;
                // Whatever is neither Add nor Split retires the part.
                default:
                    files.DeleteByDeleteModelData(fbxName, entry);
                    UpdateNounByDeleteModelData(entry);
                    break;
            }
        }

        // The inserts and deletes above went past the loaded rows, so these are dropped for the
        // next GetInstance to read again. If an entry throws, they still match the tables as
        // rolled back.
        files.Clear();
        EngineLog.Write($"{fbxName}: {FbxToolAddModelToVevaNoun.GetInstance().GetAll().Count} views were looked through.");
    });

    public static void UpdateNounByAddModelData(FbxToolModelOperaItem operaItem)
    {
        var name = operaItem.ModelName;
        foreach (var view in operaItem.NounDefinitionList)
        {
            if (!States.TryGetValue(view.State, out var state)) throw new InvalidDataException($"{name} has no state for the view {view.NounNo}.");
            var parts = PartsOf(view.NounNo);
            var wasListed = parts.TryGetValue(name, out var before);
            if (wasListed && before == (int)state) continue;
            // A new name goes to the end; a listed one keeps its place and only changes its
            // number.
            parts[name] = (int)state;
            Store(view.NounNo, parts, ("add_model", name), ("old_model", wasListed ? FormattableString.Invariant($"{before}") : ""), ("new_model", view.State));
        }
    }

    /// <summary>The targets begin as the split part did, unless the view lists them already.</summary>
    public static void UpdateNounBySplitModelData(FbxToolModelOperaItem operaItem) =>
        Replace(operaItem.ModelName, operaItem.SplitModelList, ("old_model", operaItem.ModelName), ("new_model", string.Join(',', operaItem.SplitModelList)));

    public static void UpdateNounByDeleteModelData(FbxToolModelOperaItem operaItem) => Replace(operaItem.ModelName, [], ("delete_model", operaItem.ModelName));

    /// <summary>The views that list a part in one of the seven states, each with the name of that state.</summary>
    public static List<FbxToolNounDefinition> GetNounListByModelName(string modelName)
    {
        var listing = FbxToolAddModelToVevaNoun.GetInstance().GetNounDefinitionsByModelName(modelName, null);
        return [.. ModelStateList.SelectMany(state => listing.Where(view => FbxToolAddModelToVevaNoun.Lists(view, modelName, state)).Select(view => view with { State = state }))];
    }

    /// <summary>
    /// Reads the table and not the cached views, so a later entry sees what an earlier one stored
    /// in the same transaction.
    /// </summary>
    public static string GetSubModelListOnRealTime(string noun) =>
        ExecuteQuery($"select submodelList from veva_noun where nounNo = {noun}") is [.., var row] ? row["submodelList"] : "";

    /// <summary>Gives a view a whole list, without the commas that editing by hand leaves over.</summary>
    public static void UpdateNounSubList(string nounTableName, string submodelList, string nounNo) => Write(Table(nounTableName), nounNo, Tidy(submodelList), []);

    /// <summary>
    /// Pairs go first: {,,'A':1,} becomes {,'A':1,} and then {'A':1}.
    /// </summary>
    internal static string Tidy(string list) => list.Replace(",,", ",").Replace("{,", "{").Replace(",}", "}").Trim();

    /// <summary>Nothing for a text that is no list of names with their states.</summary>
    internal static OrderedDictionary<string, int>? ReadList(string list)
    {
        try
        {
            return JsonConvert.DeserializeObject<OrderedDictionary<string, int>>(list);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void Replace(string name, List<string> targets, params (string Column, string Value)[] logcat)
    {
        foreach (var view in GetNounListByModelName(name))
        {
            var parts = PartsOf(view.NounNo);
            // The views were found through the cache; one whose stored list lacks the part is left
            // alone. Splitting A into B and C turns {A:1,B:2} into {B:2,C:1}, as TryAdd leaves B
            // its own state.
            if (!parts.Remove(name, out var state)) continue;
            foreach (var target in targets) parts.TryAdd(target, state);
            Store(view.NounNo, parts, logcat);
        }
    }

    /// <summary>
    /// Throws instead of beginning an empty list, which Store would write over all that the view
    /// has.
    /// </summary>
    private static OrderedDictionary<string, int> PartsOf(string noun) =>
        ReadList(GetSubModelListOnRealTime(noun)) ?? throw new InvalidDataException($"The view {noun} has no list of parts that can be read.");

    private static void Store(string noun, OrderedDictionary<string, int> parts, params (string Column, string Value)[] logcat)
    {
        var list = JsonConvert.SerializeObject(parts);
        Write(Sql.Name(FbxToolAddModelToVevaNoun.TableName), noun, list, logcat);
        // Later entries look up their views in this cache, so it has to follow each write;
        // Together drops it at the end, also after a failure.
        FbxToolAddModelToVevaNoun.GetInstance().UpdateSubmodelListByNoun(noun, list);
    }

    private static void Write(SqlNames table, string noun, string list, (string Column, string Value)[] logcat)
    {
        var now = PublicTools.GetUpdateTime();
        NounUpdateExecuteQuery(database => $"update {database}.{table} set submodelList = {list}, update_time = {now} where nounNo = {noun}", [("noun_no", noun), .. logcat]);
    }
}
