namespace Osmer.Core.Data;

/// <summary>A meridian or a region of the body, with its texts and the names of its parts.</summary>
public sealed record OsmerAcuJlBuweiDefinition
{
    /// <summary>Counts from 1; one less is the index of the line.</summary>
    public int JlId { get; set; }

    public string JlNo { get; set; } = "";

    /// <summary>The kind of line, such as "JingMai" or "AnatomyTrain".</summary>
    public string type { get; set; } = "";

    public string JlName { get; set; } = "";
    public string LabelA { get; set; } = "";
    public string NounDesc { get; set; } = "";

    /// <summary>The parts of the inner course.</summary>
    public string Neibuxunxun { get; set; } = "";

    public string Huangdineijing { get; set; } = "";
    public string Binghou { get; set; } = "";
    public string Zhuzhi { get; set; } = "";
    public string Gejue { get; set; } = "";
    public string FenBu { get; set; } = "";

    /// <summary>The parts that cover the line.</summary>
    public string Yincangzhedang { get; set; } = "";

    /// <summary>The acupoints, comma-separated; "#1" behind a name marks it.</summary>
    public string QiuList { get; set; } = "";

    public string Jingbie { get; set; } = "";
    public string Jingjing { get; set; } = "";
    public string Luomai { get; set; } = "";
    public string Pibu { get; set; } = "";
    public string JiePou { get; set; } = "";
    public string LineModelList { get; set; } = "";
    public string LineHightModelList { get; set; } = "";
}
