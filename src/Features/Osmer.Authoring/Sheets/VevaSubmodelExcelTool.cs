/*
 * Takes a sheet of parts row by row: Check merges a row with the stored part and corrects it
 * through the JudgeReturn methods, then UpdateVevaSubmodel writes the result. What is wrong goes
 * to the log and to Findings, but doesn't stop the row. Each write reports whether it affects the
 * menus, and DealVevaSubmodelExcel rebuilds them once at the end if any did. The instance is
 * shared, so Findings holds the last sheet's results only until the next call.
 */
using System.Globalization;

namespace Osmer.Authoring;

/// <summary>Checks the rows of a sheet of parts, corrects what it can, and writes them into veva_submodel.</summary>
public sealed class VevaSubmodelExcelTool
{
    private const string TableName = "veva_submodel";

    /// <summary>
    /// These spellings are what gets stored, so their mixed case matters: L_knee stands beside
    /// R_Knee, and head beside Back.
    /// </summary>
    private static readonly string[] Partitions =
    [
        "Abdomen", "Back", "Basin", "chest", "head", "L_foot", "L_hand", "L_knee", "L_lowarleg", "L_shoulder", "L_thigh", "L_underarm001", "L_upperarm",
        "neck", "R_foot", "R_hand", "R_Knee", "R_lowarleg", "R_shoulder", "R_thigh", "R_underarm001", "R_upperarm",
    ];

    /// <summary>Of the last sheet.</summary>
    public List<Finding> Findings { get; } = [];

    public static VevaSubmodelExcelTool GetInstance() => ViewerContext.Current.Shared<VevaSubmodelExcelTool>();

    /// <summary>True when parts have moved between the layers of the menus, which were made anew.</summary>
    public bool DealVevaSubmodelExcel(string excelPath)
    {
        // Cleared before the path is checked, so an empty path also drops the findings of the
        // sheet before.
        Findings.Clear();
        if (string.IsNullOrWhiteSpace(excelPath)) return false;
        // Only sm_name is required. A sheet may leave out the other columns, and Check then keeps
        // what is stored.
        var (rows, moved) = (Sheet.Read(excelPath, "sm_name"), 0);
        // Rows without a name are dropped before anything is written, and give one finding
        // together, however many there are.
        if (rows.RemoveAll(row => row["sm_name"].Length == 0) > 0) Fault("A row of the sheet has no sm_name.", AuthorText.Nameless);
        UpdateDataTools.Together(() =>
        {
            // Each row is checked and written before the next is checked, so a second row with the
            // same name builds on the first one's result. The sum counts rows that affect the
            // menus; with 0, 1, 0 and 1 it is 2, and the menus are still rebuilt once.
            moved = rows.Sum(row => UpdateVevaSubmodel(Check(row), TableName));
            if (moved > 0) UpdateDataTools.UpdateVevaRightMenuDataTable();
        });
        return moved > 0;
    }

    /// <summary>Inserts, changes or removes the row; 1 when the layers of the menus no longer fit, else 0.</summary>
    public int UpdateVevaSubmodel(veva_submodel updateSubmodel, string vevaSubmodelTableName)
    {
        var (part, table) = (updateSubmodel, UpdateDataTools.Table(vevaSubmodelTableName));
        if (IsDeleted(part))
        {
            UpdateDataTools.NounUpdateExecuteQuery(database => $"delete from {database}.{table} where sm_name = {part.sm_name}");
            // Counts as a change to the menus without asking whether the part was there.
            return 1;
        }

        if (GetVevaSubmodelBySmName(part.sm_name, TableName) is not { } stored)
        {
            // The statement is built by a function of the database, since CellsOf gives the
            // English one other cells.
            UpdateDataTools.NounUpdateExecuteQuery(database => Insert(database, table, [("sm_name", part.sm_name), ("is_delete", "n"), .. CellsOf(part, database)]));
            return 1;
        }

        // Check alters its own copy in place, so the stored part has to be read afresh for this
        // comparison. position and is_delete aren't read from the table and are blanked on the
        // other side; rm_id is made equal, so a difference in it alone writes nothing. Returning
        // here also leaves update_time as it was.
        if (stored == part with { rm_id = stored.rm_id, position = "", is_delete = "" }) return 0;
        UpdateDataTools.NounUpdateExecuteQuery(database => $"update {database}.{table} set {Sql.Set(CellsOf(part, database))} where sm_name = {part.sm_name}");
        // A new name or region is written but returns 0; a move from layer 2 to 3, or to another
        // menu, returns 1.
        return stored.right_menu_name != part.right_menu_name || stored.layer != part.layer ? 1 : 0;
    }

    /// <summary>
    /// Null when no row has the name; with several, the last one counts. position and is_delete
    /// keep their defaults, which UpdateVevaSubmodel allows for.
    /// </summary>
    public veva_submodel? GetVevaSubmodelBySmName(string smName, string vevaSubmodelTableName) =>
        UpdateDataTools.ExecuteQuery($"select * from {UpdateDataTools.Table(vevaSubmodelTableName)} where sm_name = {smName}") is not [.., var row] ? null : new()
        {
            sm_name = row["sm_name"],
            sm_ch_name = row["sm_ch_name"],
            sm_en_name = row["sm_en_name"],
            sm_description = row["sm_description"],
            partion_name = row["partion_name"],
            right_menu_name = row["right_menu_name"],
            rm_id = row["rm_id"],
            layer = row.Number("layer"),
        };

    /// <summary>The region as the viewer spells it.</summary>
    public string JudgeReturnPartionName(string metaPartName, string smName)
    {
        // Case is ignored in the search, but the listed spelling is returned: "CHEST" gives
        // "chest" and a warning. An unknown region is an error, yet comes back as typed and is
        // stored so.
        var listed = Array.Find(Partitions, partition => partition.Equals(metaPartName, StringComparison.OrdinalIgnoreCase));
        if (string.IsNullOrWhiteSpace(metaPartName))
            Warn($"{smName}----建议填上partion_name,不要为空", AuthorText.EmptyCell, smName, "partion_name");
        else if (listed is null)
            Fault($"{smName}---partionName拼写----{metaPartName}--有误，请检查--", AuthorText.UnknownRegion, smName, metaPartName);
        else if (listed != metaPartName)
            Warn($"{smName}---partionName当前填写----{metaPartName}---有误，建议填为--{listed}", AuthorText.RegionCorrected, smName, metaPartName, listed);
        return listed ?? metaPartName;
    }

    /// <summary>The number of the menu that is given by number or name; what is neither comes back.</summary>
    public string JudgeReturnRightMenuName(string metaRightMenuName, string smName)
    {
        var given = metaRightMenuName.Trim();
        if (given.Length == 0)
        {
            Warn($"{smName}----建议填上right_menu_name，不要为空", AuthorText.EmptyCell, smName, "right_menu_name");
            return metaRightMenuName;
        }

        // Numbers are tried before names. If menu 7 is called Bones, "7" comes back silently and
        // "Bones" comes back as "7" with a warning.
        if (MenuNumbered(given) is not null) return given;
        if (GetRightMenuList().Find(menu => menu.rmName == given) is { } named)
        {
            Warn($"{smName}---当前填写的right_menu_name为中文--({metaRightMenuName})---建议填为--{named.rmId}", AuthorText.MenuByName, smName, given, named.rmId);
            return $"{named.rmId}";
        }

        Fault($"{smName}---填写的right_menu_name有误---({metaRightMenuName})---请检查--", AuthorText.UnknownMenu, smName, given);
        return given;
    }

    /// <summary>Tells when the menu has no such layer; the text comes back as it is.</summary>
    public string JudgeReturnRightMenuLayer(string metaLayer, string smName, string rightMenuName)
    {
        if (string.IsNullOrWhiteSpace(metaLayer))
            Warn($"{smName}----建议填上layer，不要为空", AuthorText.EmptyCell, smName, "layer");
        else if (Number(metaLayer) is not { } layer || GetRightMenuLayerCountList().Exists(menu => menu.rmName == rightMenuName && (layer <= 0 || layer > menu.count)))
            Fault($"{smName}---layer--{metaLayer}---填写有误---请检查", AuthorText.WrongLayer, smName, metaLayer);
        return metaLayer;
    }

    public List<RightMenuItem> GetRightMenuList() =>
        [.. UpdateDataTools.ExecuteQuery($"select rm_id, rm_name from veva_right_menu").Select(row => new RightMenuItem(row.Number("rm_id"), row["rm_name"]))];

    /// <summary>
    /// One entry for each menu name. count(layer_no) skips nulls, and the layer check takes the
    /// count as the highest number allowed, which presumes layers numbered from 1 without gaps.
    /// </summary>
    public List<RightMenuLayerCount> GetRightMenuLayerCountList() =>
    [
        .. UpdateDataTools.ExecuteQuery($"select rm_name, rm_id, count(layer_no) as layers from veva_RightMenuData group by rm_name")
            .Select(row => new RightMenuLayerCount(row["rm_name"], row.Number("rm_id"), row.Number("layers"))),
    ];

    /// <summary>
    /// Spaces are ignored, so " Y " deletes; "yes" doesn't.
    /// </summary>
    private static bool IsDeleted(veva_submodel part) => part.is_delete.Replace(" ", "") is "y" or "Y";

    /// <summary>
    /// Accepts a sign and surrounding spaces, so " 3" gives 3; "3.5", "" and numbers beyond the
    /// range of int give null.
    /// </summary>
    private static int? Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>The English database has the English name in both columns, and a description of its own, which stays.</summary>
    private static (string Column, string? Value)[] CellsOf(veva_submodel part, SqlNames database)
    {
        (string, string?)[] texts = database == TwinDatabases.English
            ? [("sm_ch_name", part.sm_en_name)]
            : [("sm_ch_name", part.sm_ch_name), ("sm_description", part.sm_description)];
        // sm_name and is_delete are missing here because an update must leave them alone; the
        // insert adds them itself. The time is taken for each statement.
        return
        [
            .. texts, ("sm_en_name", part.sm_en_name), ("partion_name", part.partion_name), ("right_menu_name", part.right_menu_name),
            ("layer", part.layer.ToString(CultureInfo.InvariantCulture)), ("rm_id", part.rm_id), ("update_time", PublicTools.GetUpdateTime()),
        ];
    }

    private static SqlStatement Insert(SqlNames database, SqlNames table, (string Column, string? Value)[] cells) =>
        $"insert into {database}.{table} ({Sql.Names(cells.Select(cell => cell.Column))}) values {cells.Select(cell => cell.Value)}";

    /// <summary>A column that the sheet doesn't have leaves a known part as it is.</summary>
    private veva_submodel Check(Dictionary<string, string> row)
    {
        var name = row["sm_name"];
        // A known part is the starting point, so cells that are not given keep their stored
        // values; an unknown one starts with just its name.
        var stored = GetVevaSubmodelBySmName(name, TableName);
        var part = stored ?? new() { sm_name = name };
        part.is_delete = row.GetValueOrDefault("is_delete", "");
        // Leaves before the checks, so a row that only deletes gives no findings about its other
        // cells.
        if (IsDeleted(part)) return part;
        part.sm_ch_name = Cell("sm_ch_name") ?? part.sm_ch_name;
        part.sm_en_name = Cell("sm_en_name") ?? part.sm_en_name;
        part.sm_description = Cell("sm_description") ?? part.sm_description;
        if (Cell("partion_name") is { } region) part.partion_name = JudgeReturnPartionName(region, name);
        if (Cell("right_menu_name") is { } given)
        {
            // The judged text is a number if the menu was found by number or name, and this turns
            // it back into the menu, whose name is stored beside its number. For an unknown or
            // empty menu rm_id becomes empty and the given text is kept as the name.
            var menu = MenuNumbered(JudgeReturnRightMenuName(given, name));
            (part.rm_id, part.right_menu_name) = ($"{menu?.rmId}", menu?.rmName ?? given);
        }

        // Must follow the menu, because the layer is checked against the menu name just set, or
        // the stored one if the sheet has no such column. Text that is no number keeps the old
        // layer; a number out of range is reported but still taken.
        if (Cell("layer") is { } layer) part.layer = Number(JudgeReturnRightMenuLayer(layer, name, part.right_menu_name)) ?? part.layer;
        return part;

        // Null means "leave as it is" and arises only for a known part whose column is missing.
        // For a new part the missing column counts as an empty cell, so the warnings about empty
        // cells appear. A cell that is there but empty gives "" and clears a stored text.
        string? Cell(string column) => row.GetValueOrDefault(column) ?? (stored is null ? "" : null);
    }

    /// <summary>
    /// Zero, negative numbers and text that is no number give null without a query.
    /// </summary>
    private RightMenuItem? MenuNumbered(string text) => Number(text) is > 0 and var number ? GetRightMenuList().Find(menu => menu.rmId == number) : null;

    private void Warn(string logged, AuthorText kind, params object[] values)
    {
        EngineLog.Warn(logged);
        Findings.Add(new(IsError: false, kind, values));
    }

    /// <summary>
    /// Records the error and returns; the caller goes on with the value, and the row is still
    /// written.
    /// </summary>
    private void Fault(string logged, AuthorText kind, params object[] values)
    {
        EngineLog.Error(logged);
        Findings.Add(new(IsError: true, kind, values));
    }

    public sealed record RightMenuItem(int rmId, string rmName);

    public sealed record RightMenuLayerCount(string rmName, int rmId, int count);
}
