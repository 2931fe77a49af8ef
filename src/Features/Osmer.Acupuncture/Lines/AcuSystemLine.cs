namespace Osmer.Acupuncture;

/// <summary>A line that ordinary parts of the view draw, such as a sinew meridian or an anatomy train.</summary>
public sealed class AcuSystemLine
{
    /// <summary>The train that lies deep inside, so that what covers it must fade.</summary>
    private const int DeepTrain = 107;

    private readonly ACUModelView _modelView;

    public AcuSystemLine(ACUModelView anatomyModelView, OsmerAcuJlBuweiDefinition item)
    {
        _modelView = anatomyModelView;
        LineId = item.JlId;
        Type = Enum.Parse<SystemLineType>(item.type);
        ModelNameList = NameLists.Split(Type switch
        {
            SystemLineType.LuoMai => item.Luomai,
            SystemLineType.JingBie => item.Jingbie,
            SystemLineType.JingJin => item.Jingjing,
            SystemLineType.PiBu => item.Pibu,
            _ => item.LineModelList,
        });
        HighLightModelNameList = Type switch
        {
            SystemLineType.LuoMai => [.. ModelNameList.Select(name => name + "_Cu")],
            SystemLineType.AnatomyTrain => NameLists.Split(item.LineHightModelList),
            _ => [],
        };
        QiuNameList = NameLists.Split(item.QiuList);
    }

    /// <summary>Counts from 1, as its row does.</summary>
    public int LineId { get; }

    public SystemLineType Type { get; }

    public IReadOnlyList<string> ModelNameList { get; }

    /// <summary>The parts that draw it while it is selected, for the kinds that have such.</summary>
    public IReadOnlyList<string> HighLightModelNameList { get; }

    public IEnumerable<string> Parts => ModelNameList.Concat(HighLightModelNameList);

    public IReadOnlyList<string> QiuNameList { get; }

    public ACUStatus Status { get; private set; } = ACUStatus.Show;

    /// <summary>It is seen through the skin now.</summary>
    public bool FadesSkin => LineId == DeepTrain ? Status != ACUStatus.Hide : Type is SystemLineType.JingBie or SystemLineType.JingJin && Status == ACUStatus.Selelct;

    private ACULineManager Lines => _modelView.LineManager;

    public static bool IsOne(OsmerAcuJlBuweiDefinition row) => row.type != nameof(SystemLineType.JingMai) && Enum.GetNames<SystemLineType>().Contains(row.type);

    public void SetStatus(ACUStatus status)
    {
        if (Status == ACUStatus.Selelct && status != ACUStatus.Selelct)
        {
            Lines.EndCourseAndUncovering();
            Lines.TransNeiBuXunXing(false);
        }
        if (status != ACUStatus.None)
        {
            SetPoints(status);
            FadeSurroundings(status);
            SetParts(status);
        }
        Status = status;
        debug();
    }

    /// <summary>For parts that came or were reset since it got its state.</summary>
    public void ShowParts()
    {
        FadeSurroundings(Status);
        SetParts(Status);
    }

    public void debug() => EngineLog.Write($"SystemLine:{LineId} Type:{Type} Status:{Status}");

    private void SetPoints(ACUStatus status)
    {
        var outline = (status, Type) is (ACUStatus.Selelct, SystemLineType.AnatomyTrain) ? AcuLineOutlineState.OutLine : AcuLineOutlineState.None;
        foreach (var entry in QiuNameList)
            Lines.SetACUPointStatus(NameLists.PointOf(entry), status == ACUStatus.Hide ? status : ACUStatus.Show, LineId - 1, false, outline);
    }

    private void FadeSurroundings(ACUStatus status)
    {
        if (Type == SystemLineType.AnatomyTrain && (status != ACUStatus.Hide || LineId == DeepTrain)) Lines.TransNeiBuXunXing(LineId == DeepTrain && status != ACUStatus.Hide);
        else if (Type is SystemLineType.JingBie or SystemLineType.JingJin && status == ACUStatus.Selelct) Lines.TransNeiBuXunXing(true);
    }

    private void SetParts(ACUStatus status)
    {
        // The band of a train would hide the muscles that it stands for.
        if (Type == SystemLineType.AnatomyTrain && _modelView.IsAnatomyShown) return;
        if (Type is SystemLineType.LuoMai or SystemLineType.AnatomyTrain)
        {
            _modelView.SetModelsVisible(ModelNameList, status == ACUStatus.Show);
            _modelView.SetModelsVisible(HighLightModelNameList, status == ACUStatus.Selelct);
            return;
        }
        _modelView.SetModelsVisible(ModelNameList, status != ACUStatus.Hide);
        if (status != ACUStatus.Hide) _modelView.SetModelsSelected(ModelNameList, status == ACUStatus.Selelct);
    }
}
