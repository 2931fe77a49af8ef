/*
 * Turns the name of a recognised card into a view. OnFind looks the name up locally and starts
 * Finish, or AskServer when it knows neither a relation nor a view. GetOnlineNoun then follows
 * relations on the server, stores the view it reaches and hands it to a callback. Both ways end in
 * Finish, which reports the view and stops the camera, or shows a failure prompt and goes back.
 */
namespace Osmer.AugmentedReality;

/// <summary>A card that was found: tells the host its view and ends the scan, or says that it has none.</summary>
public sealed class ImageTargetBehaviour : ImageTarget
{
    private const float FailureSeconds = 1;

    /// <summary>So many relations are followed on the server, which ends those that lead in a circle.</summary>
    private const int MostRelations = 8;

    private static DBUtils Database => DBUtils._DBInstance();

    private static ScanningCamera CloudCamera => ARControll.instance._ClodeARCamera;

    public static veva_noun_relation? GetNounRelation(string noun) => OsmerAnimNounDefined.GetInstance().FindRelation(noun);

    public void OnFind(TargetEvent happened)
    {
        if (happened.Name != TargetEvent.Found) return;
        // Cuts at the first bracket and drops the spaces, so "Left Hand (2)" becomes "LeftHand".
        var key = happened.Target.Entity.Name.Split('(')[0].Trim().Replace(" ", "");
        EngineLog.Write(" ImageTargetBehaviour OnFind Event target:" + key);
        var relation = GetNounRelation(key);
        var view = LocalView(relation?.relationNo ?? key);
        // A stored relation whose view isn't in the database goes to Finish with null, and so to
        // the failure prompt, without asking the server.
        StartRoutine(relation is null && view is null ? AskServer(key) : Finish(view));
    }

    /// <summary>Asks the server for the view of a number, and stores what leads to it so that the next scan needs no network.</summary>
    public static IEnumerator<Step?> GetOnlineNoun(string targetName, Action<veva_noun> found)
    {
        veva_noun? view = null;
        List<string> asked = [];
        // An error, or an answer with neither relation nor view, leaves number unchanged, so the
        // loop ends because that number was already asked. If A leads to B and B isn't stored
        // here, A and B are asked in turn, and B's view is stored together with the relation from
        // A to B.
        for (var number = targetName; view is null && !asked.Contains(number) && asked.Count < MostRelations;)
        {
            asked.Add(number);
            var request = HttpHelper.HTTPJsonGetNodeNotToken($"{Api.BaseUrlJiePou}/v5/app/ydjpnoun/info?nounNo={Uri.EscapeDataString(number)}");
            yield return Step.Of(request);
            var answer = (request.IsCompletedSuccessfully ? request.Result : null) ?? default;
            if (answer["code"].Value != "0") EngineLog.Write($"code:{answer["code"].Value}-msg:{answer["msg"].Value}");
            else if (answer["nounRelations"].Count > 0) view = LocalView(number = StringUtils.ToStr(answer["nounRelations"][0]["relationNo"].Value));
            else if (answer["vevaNoun"]["nounNo"].Value.Trim().Length > 0) view = Store(answer["vevaNoun"]);
        }

        // The callback isn't called then, so the caller's view stays null.
        if (view is null) yield break;
        // Each straight to the view: a scan follows only one stored relation.
        foreach (var number in asked.Where(number => number != view.nounNo))
            Replace("veva_noun_relation", number, $"insert into veva_noun_relation (nounNo, relationNo, is_delete) values ({number}, {view.nounNo}, 'n')");
        found(view);
    }

    private static veva_noun? LocalView(string number) => SceneManagement.instance.GetNounDBData(number);

    private static veva_noun? Store(JsonNode row)
    {
        // These are the server's field names, in the order of the columns below; a new one needs
        // its place in both lists. The row is read back through LocalView, as for a view that was
        // stored before.
        string[] keys = ["nounNo", "nounName", "sceneType", "business_list", "rmLayerlistList", "layerList", "rmList", "rmRepeat", "submodelList", "secondLoad", "cameraParams"];
        Replace("veva_noun", row["nounNo"].Value, $"""
            insert into veva_noun (
                nounNo, nounName, sceneType, business_list, rm_layerlist_list, layer_list, rm_list, rm_repeat, submodelList, secondLoad,
                camera_params, is_delete)
            values ({Sql.Values(keys.Select(key => row[key].Value))}, 'n')
            """);
        return LocalView(row["nounNo"].Value);
    }

    private static void Replace(string table, string number, SqlStatement insert)
    {
        // The delete keeps a repeated scan from leaving two rows for one number.
        foreach (var file in Database.AllFiles) file.RunTogether([(SqlStatement)$"delete from {Sql.Name(table)} where nounNo = {number}", insert]);
        Database.CloseAllDB();
    }

    private static IEnumerator<Step?> Finish(veva_noun? view)
    {
        if (!string.IsNullOrWhiteSpace(view?.nounNo))
        {
            // Reporting must come before Stop, which switches the camera's entity off and so
            // destroys this target.
            ARDataInfo.Report(view);
            CloudCamera.Stop();
            yield break;
        }

        CloudCamera.UserInfo.Show(UserInfo.into_noun_fail_text);
        yield return Step.Seconds(FailureSeconds);
        CloudCamera.UserInfo.ARBackClick();
    }

    private IEnumerator<Step?> AskServer(string key)
    {
        veva_noun? view = null;
        yield return StartRoutine(GetOnlineNoun(key, found => view = found));
        yield return StartRoutine(Finish(view));
    }
}
