namespace Osmer.Core.Data;

/// <summary>Translates the view numbers of the earlier 3D product.</summary>
public sealed class AnatomyConvertZentorDefined() : RecordTable<vevaNounRelation3dDefiniton>(ynr3)
{
    public const string ynr3 = "veva_noun_relation_3d";

    public static AnatomyConvertZentorDefined GetInstance() => Loaded<AnatomyConvertZentorDefined>();

    /// <summary>The number of the view that replaces an earlier one; the number itself when none does.</summary>
    public string AnatomyConvertZentorNoun(string appid_3d) =>
        string.IsNullOrEmpty(appid_3d) ? appid_3d : First(relation => relation.appid_3d == appid_3d)?.noun_zentor ?? appid_3d;

    [Offered]
    public string? GetAnatomytZentorNounType(string app_id) => GetAnatomytZentorVeva(app_id)?.sceneType;

    public veva_noun? GetAnatomytZentorVeva(string app_id)
    {
        var view = VevaNounDefined.GetInstance().GetNounDBData(app_id);
        if (view is null) EngineLog.Error("not found Noun from veva_noun table");
        return view;
    }

    protected override vevaNounRelation3dDefiniton Record(DbRow row) => new(row["appid_3d"], row["noun_zentor"]);

    protected override vevaNounRelation3dDefiniton Own(vevaNounRelation3dDefiniton record) => record;
}
