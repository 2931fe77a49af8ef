namespace Osmer.Authoring;

/// <summary>Gives views the lists of parts that a sheet with the columns nounNo and submodelList has for them.</summary>
public sealed class FbxToolNounExcelTool
{
    /// <summary>Of the last sheet.</summary>
    public List<Finding> Findings { get; } = [];

    public static FbxToolNounExcelTool GetInstance() => ViewerContext.Current.Shared<FbxToolNounExcelTool>();

    public void DealNounExcel(string excelPath)
    {
        Findings.Clear();
        if (string.IsNullOrWhiteSpace(excelPath)) return;
        var rows = Sheet.Read(excelPath, "nounNo", "submodelList");
        UpdateDataTools.Together(() => rows.ForEach(row => Take(row["nounNo"], UpdateDataTools.Tidy(UpdateDataTools.FormatStr(row["submodelList"])))));
    }

    private void Take(string noun, string list)
    {
        if (UpdateDataTools.ExecuteQuery($"select submodelList from veva_noun where nounNo = {noun}") is not [.., var view]) Refuse(AuthorText.UnknownView, noun);
        else if (UpdateDataTools.ReadList(list) is not { } parts) Refuse(AuthorText.WrongList, noun);
        // Written anew, for the search of views knows only double quotes.
        else if (Json.Write(parts) is var text && text != view["submodelList"]) UpdateDataTools.UpdateNounSubList(FbxToolAddModelToVevaNoun.TableName, text, noun);
    }

    private void Refuse(AuthorText kind, string noun)
    {
        Findings.Add(new(IsError: true, kind, noun));
        EngineLog.Error(Findings[^1].Text);
    }
}
