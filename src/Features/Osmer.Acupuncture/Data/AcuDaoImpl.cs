/*
 * Answers the lookups of AcuDao from the content database and keeps no state between calls. Plain
 * lookups go through Read, which turns rows into maps of named columns. The two searches end in
 * ByLine, which gathers the points found under their meridians. searchAcu leaves the matching to
 * the database, while SearchOtherNames fetches the candidates of the view and compares them in
 * memory.
 */
using System.Text.RegularExpressions;
using ToolGood.Words.Pinyin;

namespace Osmer.Acupuncture;

/// <summary>The queries for acupoints and meridians.</summary>
public sealed partial class AcuDaoImpl : AcuDao
{
    /// <summary>The view that has every point; it is no meridian.</summary>
    private const string AllLines = "AA0100000N";

    private static DBUtils Database => DBUtils._DBInstance();

    public List<RowMap> GetAllAcuWithJlNo(string jlNo) => Read(["id", "no", "qiu", "zhen", "mingpai", "acu_name"], $"""
        select a.id, a.no, a.qiu, a.zhen, a.mingpai, b.acu_name from acu_noun_submodel a join acu_submodel b on a.qiu = b.qiu
        where a.no = {jlNo} and b.name is not null order by a.id
        """);

    /// <summary>
    /// Grouping by noun_no gives one row for each meridian or region, even if the group lists it
    /// more than once.
    /// </summary>
    public List<RowMap> GetAllJlList(string jlNo) =>
        Read(["noun_no", "label_a"], $"select noun_no, label_a from acu_group where group_no = {jlNo} group by noun_no");

    /// <summary>
    /// The list comes with its quotes, so "'A', 'B'" is split at the comma and trimmed to A and B.
    /// </summary>
    public List<RowMap> QueryAllAcuWithStr(string jlNos, string str) => Read(["id", "no", "qiu", "zhen", "mingpai", "name"], $"""
        select a.id, a.no, a.qiu, a.zhen, a.mingpai, b.name from acu_noun_submodel a join acu_submodel b on a.qiu = b.qiu
        where a.no in {Array.ConvertAll(jlNos.Split(','), number => number.Trim(' ', '\''))} and b.name like {Anywhere(str)} order by a.id
        """);

    /// <summary>
    /// The inner select turns the name into its zhen; the outer one then takes one row with it,
    /// passing over the collective views so that a single meridian is named. Null if nothing is
    /// left.
    /// </summary>
    public RowMap? getSearchAcuData(string acuName, string nonoNo) => Read(["no", "qiu"], $"""
        select no, qiu from acu_noun_submodel where zhen = (select zhen from acu_submodel where acu_name = {acuName})
        and no not like '%ACUTDX%' and no not like '%ACUBW%' and no != {AllLines} limit 1
        """).LastOrDefault();

    /// <summary>
    /// Hyphens are taken out of the stored code and of the typed one, so "st 36" becomes "st36%"
    /// and meets "ST-36". Text without ASCII letters or digits gives "-", which no code stripped of
    /// hyphens can equal.
    /// </summary>
    public List<AcuGroup> searchAcu(string key, string currJM) => ByLine(Database.ExecuteQuery($"""
        select g.noun_no, g.noun_name, p.zhen, p.qiu, p.name from acu_group g
        join acu_noun_submodel a on g.noun_no = a.no join acu_submodel p on a.zhen = p.zhen
        where g.group_no = {currJM} and p.zhen != ''
            and (p.name like {Anywhere(key)} or p.acu_name like {Anywhere(key)} or replace(p.code, '-', '') like {CodeIn(key)})
        order by a.id
        """));

    public List<AcuGroup> SearchOtherNames(string key, string currJM)
    {
        // A keyword row belongs to a point if it has the point's name, alone or followed by its
        // code, and also lists that code. The semicolons put around the list make the code match
        // as a whole entry.
        var names = Database.ExecuteQuery($"""
            select g.noun_no, g.noun_name, p.zhen, p.qiu, p.name, k.keyword_list || ';' || k.keyword_pinyin as names from acu_group g
            join acu_noun_submodel a on g.noun_no = a.no join acu_submodel p on a.zhen = p.zhen
            join srch_keyword k on k.res_name in (p.name, p.name || ' ' || p.code) and ';' || k.keyword_list || ';' like '%;' || p.code || ';%'
            where g.group_no = {currJM} and p.zhen != '' order by a.id
            """);
        key = TypedLetters.Of(key);
        // A code may stand beside the name: 合谷LI4.
        string[] typed = [LettersOf(string.Concat(key.Where(char.IsAscii))), LettersOf(string.Concat(key.Where(letter => !char.IsAscii(letter))))];
        // Three tries, each made only if the one before found nothing: all letters together, then
        // the ASCII and the other letters apart, then the pinyin of the key. 合谷LI4 is found by the
        // second, as "LI4" and "合谷". A key of one kind leaves the other part empty, so the second
        // try yields nothing and pinyin follows.
        return Having(LettersOf(key)) is { Count: > 0 } found || (found = Having(typed)).Count > 0 ? found : Having(LettersOf(WordsHelper.GetPinyin(TypedLetters.WithoutToneNumbers(key))));

        // An empty part must end the try, since every name contains it. Each part may be answered
        // by a different name of the same point.
        List<AcuGroup> Having(params string[] all) => all.Contains("") ? [] : ByLine(names.Where(row => Array.TrueForAll(all, letters => Answers(row["names"], letters))));
    }

    /// <summary>
    /// The inner select settles on one meridian of the view, and the left joins keep it even if its
    /// point or group has no row. Should the joins give several rows, the last counts.
    /// </summary>
    public acu_parent? SearchAcuParent(string zhenName, string nounNo) => Database.ExecuteQuery($"""
        select a.no, b.qiu, c.noun_name as guijing, b.name from (
            select no, zhen from acu_noun_submodel
            where zhen = {zhenName} and no != {AllLines} and no in (select noun_no from acu_group where group_no = {nounNo}) limit 1) a
        left join acu_submodel b on a.zhen = b.zhen left join acu_group c on c.noun_no = a.no
        """) is [.., var row]
        ? new acu_parent { acuName = row["name"], jmName = row["guijing"], jmNo = row["no"], qiuNo = row["qiu"] }
        : null;

    /// <summary>Points are also found by their code, however it is written: "ST36", "st 36", "ST-36".</summary>
    private static string CodeIn(string text) => string.Concat(text.Where(char.IsAsciiLetterOrDigit)) is { Length: > 0 } code ? $"{code}%" : "-";

    /// <summary>A code does only from its beginning: "P6" isn't "SP6".</summary>
    private static bool Answers(string names, string typed) => names.Split(';').Any(name =>
        Code().IsMatch(name) ? typed.Length > 1 && name.StartsWith(typed, StringComparison.OrdinalIgnoreCase) : LettersOf(name).Contains(typed, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Capitals followed by digits, as in "SP6", make a code, which needs at least two typed
    /// letters or digits; anything else is a name and may be matched in its middle.
    /// </summary>
    [GeneratedRegex(@"^[A-Z]+\d+$")]
    private static partial Regex Code();

    /// <summary>
    /// Groups keep the order in which their first rows come, so the query's order decides that of
    /// the meridians and of the points in them. Only what stands before '#' in the name is kept.
    /// </summary>
    private static List<AcuGroup> ByLine(IEnumerable<DbRow> rows) =>
    [
        .. rows.GroupBy(row => (No: row["noun_no"], Name: row["noun_name"].Split('#')[0]), row => new Acu(row["zhen"], row["qiu"], row["name"]))
            .Select(line => new AcuGroup(line.Key.No, line.Key.Name, [.. line])),
    ];

    /// <summary>Pinyin is written in one word or in several.</summary>
    private static string LettersOf(string text) => string.Concat(text.Where(char.IsLetterOrDigit));

    private static string Anywhere(string text) => $"%{text}%";

    private static List<RowMap> Read(string[] columns, SqlStatement query) => [.. Database.ExecuteQuery(query).Select(row => new RowMap(row, columns))];

    /// <summary>A meridian with the points that were found on it.</summary>
    public sealed record AcuGroup(string nounNo, string nounName, List<Acu> acuList);

    public sealed record Acu(string zhen, string qiu, string name);
}
