namespace Osmer.Acupuncture;

/// <summary>Switches what lies around lines and points: markers, the inner course, what covers a line, and the structures below and beside a point.</summary>
public sealed partial class KWTMCtrl
{
    private readonly MarkerSwitch measures = new("boneSize", "boneSize"), landmarks = new("jiegou", "jiegoubiaozhi");
    private readonly InnerCourse innerCourse = new();
    private Action? hideCovering, showCovering;

    /// <summary>A marker was picked since the bar was told of a line or point.</summary>
    private bool isMarkerLast;

    private string[] shownMuscles = [], shownArteries = [], shownVeins = [], shownNerves = [];

    /// <summary>A handler is there once at most.</summary>
    public event Action? HideZheDangYinCangActions { add => hideCovering = hideCovering - value + value; remove => hideCovering -= value; }

    /// <inheritdoc cref="HideZheDangYinCangActions"/>
    public event Action? ShowZheDangYinCangActions { add => showCovering = showCovering - value + value; remove => showCovering -= value; }

    /// <summary>Tells a list of points to step aside for the structures beside a point, or to come back.</summary>
    public Action<bool>? PilinjiegouEvent { get; set; }

    public bool isShowGDFCF => measures.IsOn;

    public bool isShowBJD => landmarks.IsOn;

    public bool isShowNeibu => innerCourse.IsOn;

    /// <summary>What covers the line is taken away.</summary>
    public bool isZheDangYinCang { get; private set; }

    /// <summary>The inner course of the selected line.</summary>
    public string? neibuxunxingData { get; private set; }

    /// <summary>The inner course that was shown last.</summary>
    public string[] neibuModelList { get; private set; } = [];

    /// <summary>The parts that <see cref="showModel"/> takes away.</summary>
    public string modelListName { get; set; } = "";

    /// <summary>The organs that it brings.</summary>
    public string neizangListName { get; set; } = "";

    /// <summary>Arteries that a view has switched off.</summary>
    public List<Entity> DM { get; } = [];

    /// <summary>Such veins.</summary>
    public List<Entity> JM { get; } = [];

    /// <summary>Such nerves.</summary>
    public List<Entity> SJ { get; } = [];

    public void ShowGDFCF() => Switch(measures, acuData?.acuGDFCF);

    public void ShowGDBJ() => Switch(landmarks, acuData?.acuBJD);

    public void ShowNeiBu()
    {
        if (isShowNeibu)
        {
            innerCourse.End();
            BarHost.Send("cancleNeiBu");
            return;
        }
        if (neibuxunxingData is not null) neibuModelList = NameLists.Split(neibuxunxingData);
        innerCourse.Show(neibuModelList);
    }

    /// <summary>Markers and inner course go off.</summary>
    public void ReSetLM()
    {
        if (isShowGDFCF) ShowGDFCF();
        if (isShowBJD) ShowGDBJ();
        SetInnerCourse(false);
    }

    public void ZheDangYinCangBtn()
    {
        // Both change the skin, and each gives back what it found.
        SetInnerCourse(false);
        SetZheDangYinCangBtnState(isZheDangYinCang = !isZheDangYinCang);
        (isZheDangYinCang ? hideCovering : showCovering)?.Invoke();
        Plates?.Refresh();
    }

    public void SetZheDangYinCangBtnState(bool isSelect) => KWTMUI?.zheDangYinCang.Selected = isSelect;

    public void ShowJR(bool isShow) => ShowAtPoint(ref shownMuscles, isShow ? thisacu?.pilin_jirou : null);

    public void ShowDM(bool isShow) => ShowAtPoint(ref shownArteries, isShow ? thisacu?.pilin_dongmai : null);

    public void ShowJM(bool isShow) => ShowAtPoint(ref shownVeins, isShow ? thisacu?.pilin_jinmai : null);

    public void ShowSJ(bool isShow) => ShowAtPoint(ref shownNerves, isShow ? thisacu?.pilin_shenjin : null);

    /// <summary>The side buttons that the current point has something for come lit, and so does what they show.</summary>
    public void SetRMState()
    {
        KWTMUI?.OfferLayers(thisacu ?? new());
        ShowJR(true);
        ShowDM(true);
        ShowJM(true);
        ShowSJ(true);
    }

    /// <summary>Leaves the surroundings of the current point and the organs.</summary>
    [Offered]
    public void showModel(bool isshow)
    {
        if (!isshow || thisacu is not { } row) return;
        ModelControll.instance?.ChangeModelShowStateByName(NameLists.Split(modelListName), false);
        ModelControll.instance?.ChangeModelShowStateByName(NameLists.Split($"{row.zhouwei},{neizangListName}"), true);
    }

    [Offered]
    public void ResetSJDMJMModelState()
    {
        foreach (var thing in SJ.Concat(DM).Concat(JM)) thing.SetActive(true);
    }

    /// <summary>Brings back what covers a line, and takes its button and handlers away.</summary>
    internal void ReleaseCovering()
    {
        if (isZheDangYinCang) ZheDangYinCangBtn();
        (hideCovering, showCovering) = (null, null);
        KWTMUI?.zheDangYinCang.Visible = false;
    }

    /// <summary>Shows these parts in the place of those that a button showed until now.</summary>
    private void ShowAtPoint(ref string[] shown, string? names)
    {
        ModelControll.instance?.ChangeModelShowStateByName(shown, false);
        shown = NameLists.Split(names ?? "");
        ModelControll.instance?.ChangeModelShowStateByName(shown, true);
        Plates?.Refresh();
    }

    private void SetInnerCourse(bool isWanted)
    {
        if (isWanted != isShowNeibu) ShowNeiBu();
    }

    private void Pick(MarkerSwitch markers, Entity marker)
    {
        markers.Pick(marker);
        isMarkerLast = true;
    }

    private void Switch(MarkerSwitch markers, Entity[]? objects)
    {
        if (objects is null) return;
        markers.Switch(objects);
        KWTMUI?.ShowMarkerButtons(isShowGDFCF, isShowBJD);
        if (markers.IsOn) return;
        SetInnerCourse(false);
        RefrashBottomMessage();
    }
}
