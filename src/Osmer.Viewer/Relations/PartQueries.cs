namespace Osmer.Viewer.Relations;

/// <summary>Finds parts by their names, and keeps the lists of the model check.</summary>
public static class PartQueries
{
    private const int MostFound = 100;

    private static DBUtils Database => DBUtils._DBInstance();

    /// <summary>The faults are one list, whatever language the checker reads.</summary>
    private static DatabaseFile Chinese => DatabaseFiles.Current[PublicData.instance!.dbPath];

    extension(ResRelationDao dao)
    {
        /// <summary>The parts to check under one item of the menu.</summary>
        public List<RowMap> getSubmodelList(string key) => Names($"select sm_name, sm_ch_name from check_submodel where right_menu_name = {key}");

        public void saveErrData(string smName, string reamrk) => Chinese.Run($"insert into check_error (sm_name, remark) values ({smName}, {reamrk})");

        [Offered]
        public List<RowMap> getErrorList() =>
        [
            .. Chinese.Run($"select e.sm_name, s.sm_ch_name, s.right_menu_name, e.remark from check_error e left join veva_submodel s on s.sm_name = e.sm_name")
                .Select(row => new RowMap(row, ["sm_name", "sm_ch_name", "right_menu_name", "remark"])),
        ];

        [Offered]
        public List<RowMap> LikeSubmodel(string keyName) => keyName.Length == 0
            ? []
            : Names($"select sm_name, ch_name as sm_ch_name from veva_pc_search where instr(lower(ch_name), lower({keyName})) limit {MostFound}");

        /// <summary>The sections of the mouth are no parts of their own.</summary>
        [Offered]
        public List<RowMap> LikeSubmodelByprefix(string suffix, string keyName) => keyName.Length == 0 ? [] : Names(
            $"""
            select sm_name, sm_ch_name from veva_submodel
            where instr(lower(sm_name), lower({suffix})) and instr(lower(sm_ch_name), lower({keyName})) and label is not '口腔剖面' limit {MostFound}
            """);

        public string getModelNote(string smName) =>
            Database.ExecuteQuery($"select sm_description from veva_submodel where sm_name = {smName}") is [var row, ..] ? row.Plain("sm_description") : "";
    }

    private static List<RowMap> Names(SqlStatement query) => [.. Database.ExecuteQuery(query).Select(row => new RowMap(row, ["sm_name", "sm_ch_name"]))];
}
