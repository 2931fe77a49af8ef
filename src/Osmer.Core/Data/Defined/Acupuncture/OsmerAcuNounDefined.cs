/*
 * Finds a row of acu_noun by the exact text of its number; JlList and MenuList stay unsplit text,
 * left for the caller to take apart.
 */
namespace Osmer.Core.Data;

/// <summary>The acupuncture views by their number.</summary>
public sealed class OsmerAcuNounDefined() : RecordTable<OsmerAcuNounDefinition>("acu_noun")
{
    public static OsmerAcuNounDefined GetInstance() => Loaded<OsmerAcuNounDefined>();

    public OsmerAcuNounDefinition? GetAcuNounByNoun(string noun) => First(view => view.NounNo == noun);

    protected override OsmerAcuNounDefinition Record(DbRow row) => new()
    {
        NounNo = row["noun_no"],
        NounName = row["noun_name"],
        JlList = row["jl_list"],
        MenuType = row["menu_type"],
        MenuList = row["menu_list"],
    };

    protected override OsmerAcuNounDefinition Own(OsmerAcuNounDefinition record) => record with { };
}
