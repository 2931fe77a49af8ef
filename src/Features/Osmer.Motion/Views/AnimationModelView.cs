using System.Numerics;

namespace Osmer.Motion;

/// <summary>Plays one whole animation, on the side of the muscle from which it was opened, and tells the angle that it has reached.</summary>
public class AnimationModelView : BaseAnimModelView
{
    private const int PrimeMovers = 4, Synergists = 5;

    public AnimationModelView(BaseOsmerScene scene, string noun, FunctionID id, string? initHighJrName, int x, int y, int width, int height, Vector3 location)
        : base(scene, noun, id, location, x, y, width, height) => Open(initHighJrName);

    public AnimationModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, string? initHighJrName, int x, int y, int width, int height)
        : base(scene, id, location, x, y, width, height) => Open(initHighJrName);

    public override bool IsMirror
    {
        get => animInfoDefinition is { IsMirror: true };
        protected set
        {
            if (animInfoDefinition is { } record && record.IsMirror != value) SetMirrorModel(record.IsMirror = value);
        }
    }

    /// <summary>Animations are made for the right side; who comes from its twin sees them mirrored.</summary>
    public static bool JudgeIsMirror(string muscle, IEnumerable<string> primeMovers, IEnumerable<string> synergists)
    {
        var (name, working) = ("Am_" + muscle, primeMovers.Concat(synergists).ToList());
        if (working.Contains(name)) return false;
        if (working.Contains(name.Replace("_L", "_R"))) return true;
        osmer_log.error_log(muscle + "===not found in jr_list");
        return false;
    }

    /// <summary>The name of the measured motion, "#" and its value at a time; "#" alone outside every range.</summary>
    public string GetDyRangeName(float time)
    {
        foreach (var range in GetDyRangeDataList())
        {
            float start = range.StartFrame / FrameRate, end = range.EndFrame / FrameRate;
            if (time < MathF.Min(start, end) || time > MathF.Max(start, end)) continue;
            var value = range.StartVaule + (start == end ? 0 : (time - start) / (end - start)) * (range.EndVaule - range.StartVaule);
            return $"{range.DyType}#{(int)(value >= 0 ? MathF.Ceiling(value) : MathF.Round(value))}{range.DyUnit}";
        }

        return "#";
    }

    /// <summary>A part's name with the side on which the user sees it.</summary>
    public string NameAsSeen(string name, string modelName)
    {
        if (!IsMirror) return SideNames.WithSide(name, modelName);
        var other = modelName.Contains("_R") ? modelName.Replace("_R", "_L") : modelName.Replace("_L", "_R");
        return SideNames.WithSide(name switch { [.. var bare, '_', '左'] => bare + "_右", [.. var bare, '_', '右'] => bare + "_左", _ => name }, other);
    }

    /// <summary>It is the parts that are turned over, not the body that holds them: its size stays what the gestures expect.</summary>
    public void SetMirrorModel(bool isMirror)
    {
        if (ModelOperatorHandle?.modelParent.Transform is { } parts)
            parts.LocalScale = parts.LocalScale with { X = MathF.Abs(parts.LocalScale.X) * (isMirror ? -1 : 1) };
    }

    protected override void TakeOwnCamera()
    {
        if (animInfoDefinition is not { } record) return;
        ChangeCamera(record.IsMirror ? record.CameraParamsL : record.CameraParamsR);
        SetMirrorModel(record.IsMirror);
    }

    protected override float TimeAt(float progress) => progress >= 1 ? endTime : startTime + (endTime - startTime) * progress;

    protected override float ProgressAt(float time) => endTime > startTime ? (time - startTime) / (endTime - startTime) : 1;

    protected override string Describe(float time) => GetDyRangeName(time);

    private void Open(string? muscle)
    {
        Take(OsmerAnimInfoDefined.GetInstance().GetAnimInfoByNounNo(Noun));
        if (animInfoDefinition is { } record && !string.IsNullOrWhiteSpace(muscle)) record.IsMirror = JudgeIsMirror(muscle, MusclesOf(PrimeMovers), MusclesOf(Synergists));

        List<string> MusclesOf(int role) => GetDyeMenuDataList().Find(menu => menu.DyeId == role)?.ModelNameList ?? [];
    }
}
