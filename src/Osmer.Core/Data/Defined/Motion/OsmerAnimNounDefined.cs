namespace Osmer.Core.Data;

/// <summary>Finds the view that a number stands for: another one where a live relation says so, else its own.</summary>
public sealed class OsmerAnimNounDefined() : RecordTable<veva_noun_relation>("veva_noun_relation")
{
    public static OsmerAnimNounDefined GetInstance() => Loaded<OsmerAnimNounDefined>();

    public veva_noun? GetAnimNoun(string noun) => VevaNounDefined.GetInstance().GetNounDBData(FindRelation(noun)?.relationNo ?? noun);

    /// <summary>The last relation of a number, unless it is deleted.</summary>
    public veva_noun_relation? FindRelation(string noun) =>
        Kept.LastOrDefault(relation => relation.nounNo == noun) is { IsDelete: "n" or "N" } live ? Own(live) : null;

    protected override veva_noun_relation Record(DbRow row) =>
        new() { relationNo = row["relationNo"], nounNo = row["nounNo"], IsDelete = row["is_delete"], UpdateTime = row["update_time"] };

    protected override veva_noun_relation Own(veva_noun_relation record) => record with { };
}
