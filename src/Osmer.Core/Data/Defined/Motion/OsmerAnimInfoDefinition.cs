using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A muscle or joint animation with all that its view needs.</summary>
public sealed class OsmerAnimInfoDefinition : BaseDefinition
{
    private static readonly OrderedDictionary<string, string> Columns = new()
    {
        [nameof(AmNo)] = "am_no",
        [nameof(AmChName)] = "am_ch_name",
        [nameof(CameraParamsL)] = "camera_params_L",
        [nameof(CameraParamsR)] = "camera_params_R",
        [nameof(StartTimeStr)] = "start_time",
        [nameof(EndTimeStr)] = "end_time",
        [nameof(IsPlay)] = "is_play",
        [nameof(IsLoop)] = "is_loop",
        [nameof(Range)] = "range",
        [nameof(YunDongGuanJie)] = "yundongguanjie",
        [nameof(AmDescription)] = "description",
        [nameof(DyeMenuIdList)] = "dye_menu_id_list",
        [nameof(DyeMenuModelList)] = "dye_menu_model_list",
        [nameof(TposeList)] = "tpose",
        [nameof(TrackList)] = "track_list",
        [nameof(AmIconUrl)] = "icon_url",
        [nameof(IsDelete)] = "is_delete",
        [nameof(UpdateTime)] = "update_time",
        [nameof(db_versions)] = "db_versions",
    };

    public OsmerAnimInfoDefinition()
    {
    }

    /// <summary>The keys are the names of the columns.</summary>
    public OsmerAnimInfoDefinition(JObject data) : this(column => ChangeRowJson.Text(data, column))
    {
    }

    internal OsmerAnimInfoDefinition(Func<string, string> textOf)
    {
        foreach (var member in RowType<OsmerAnimInfoDefinition>.Properties.Members)
            if (Columns.TryGetValue(member.Name, out var column)) member.Set(this, textOf(column));
        (StartTime, EndTime) = (CellText.Real(StartTimeStr, "start_time"), CellText.Real(EndTimeStr, "end_time"));
        (TposeNameList, TrackNameList) = (CellText.Entries(TposeList), CellText.Entries(TrackList));
    }

    /// <summary>The column of each stored member.</summary>
    public IReadOnlyDictionary<string, string> filedTableNameDic => Columns;

    /// <summary>Also the number of its view.</summary>
    public string AmNo { get; set; } = "";

    public string AmChName { get; set; } = "";

    /// <summary>The camera while the animation is mirrored.</summary>
    public string CameraParamsL { get; set; } = "";

    public string CameraParamsR { get; set; } = "";
    public string StartTimeStr { get; set; } = "";
    public string EndTimeStr { get; set; } = "";

    /// <summary>"y" plays it as soon as the view is ready.</summary>
    public string IsPlay { get; set; } = "";

    public string IsLoop { get; set; } = "";
    public string Range { get; set; } = "";
    public string YunDongGuanJie { get; set; } = "";
    public string AmDescription { get; set; } = "";
    public string DyeMenuIdList { get; set; } = "";

    /// <summary>A list of parts for each dye menu, the lists separated by ":".</summary>
    public string DyeMenuModelList { get; set; } = "";

    public string TposeList { get; set; } = "";
    public string TrackList { get; set; } = "";
    public string AmIconUrl { get; set; } = "";
    public string IsDelete { get; set; } = "";
    public string UpdateTime { get; set; } = "";
    public string db_versions { get; set; } = "";

    public float StartTime { get; set; }
    public float EndTime { get; set; }
    public List<string> TposeNameList { get; set; } = [];
    public List<string> TrackNameList { get; set; } = [];

    /// <summary>Tendons that belong to no dye menu, each with the muscles for which it is there.</summary>
    public List<(string Name, List<string> Muscles)> Tendons { get; set; } = [];

    /// <summary>Set by the view that plays the animation on the other side.</summary>
    public bool IsMirror { get; set; }

    public veva_noun AnimNoun { get; set; } = new();
    public List<OsmerRightMenuDefinition> OsmerRightMenuDefinitions { get; set; } = [];
    public List<OsmerAnimDyeMenuDefinition> OsmerAnimDyeMenuDefinitions { get; set; } = [];
    public List<OsmerAnimDyRangeDefinition> OsmerAnimDyRangeDefinitions { get; set; } = [];

    /// <summary>Takes over what the same animation says in another language, and keeps its state.</summary>
    public void TakeWords(OsmerAnimInfoDefinition? other)
    {
        if (other is null) return;
        (AmChName, Range, YunDongGuanJie, AmDescription) = (other.AmChName, other.Range, other.YunDongGuanJie, other.AmDescription);
        OsmerAnimDyRangeDefinitions = other.OsmerAnimDyRangeDefinitions;
        foreach (var menu in OsmerAnimDyeMenuDefinitions) menu.DyeName = other.OsmerAnimDyeMenuDefinitions.Find(twin => twin.DyeId == menu.DyeId)?.DyeName ?? menu.DyeName;
        foreach (var menu in OsmerRightMenuDefinitions) menu.RmName = other.OsmerRightMenuDefinitions.Find(twin => twin.RmId == menu.RmId)?.RmName ?? menu.RmName;
    }
}
