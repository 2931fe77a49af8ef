using System.Numerics;

namespace Osmer.Motion;

/// <summary>Plays a movement that is cut into stages, whole or one stage of it; its progress always counts over the whole.</summary>
public sealed class PhasesAnimationModelView : BaseAnimModelView
{
    private readonly OsmerAnimRelationDefinition? relationDefinition;
    private OsmerAnimRelationDefinition? chosenStage;

    public PhasesAnimationModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, id, location, x, y, width, height)
    {
        relationDefinition = OsmerAnimRelationDefined.GetInstance().GetRelationInfoByAmNo(Noun);
        Take(relationDefinition?.AnimInfoDefinition);
    }

    protected override string? Stage
    {
        get => chosenStage?.AmNo;
        set
        {
            chosenStage = GetPhasesInfo().Find(stage => stage.AmNo == value);
            if ((chosenStage?.AnimInfoDefinition ?? animInfoDefinition) is { } stretch) (startTime, endTime) = (stretch.StartTime, stretch.EndTime);
        }
    }

    private float stageDuration => animInfoDefinition is { EndTime: > 0 } whole ? whole.EndTime : 1;

    /// <summary>The root of the tree of stages; none when the content has no such tree.</summary>
    public OsmerAnimRelationDefinition? GetRelationDefinition()
    {
        _ = animInfoDefinition;
        return relationDefinition;
    }

    public List<OsmerAnimRelationDefinition> GetPhasesInfo() => GetRelationDefinition()?.Children ?? [];

    /// <summary>How much of the whole each stage takes.</summary>
    public float[] GetPhaseTimeRatios() => [.. GetPhasesInfo().Select(stage => stage.AnimInfoDefinition is { } own ? (own.EndTime - own.StartTime) / stageDuration : 0)];

    public string? GetStageChName(float time) => GetPhasesInfo().Find(stage => Holds(stage, time))?.AmChName;

    public void ChangeStage(OsmerAnimRelationDefinition stage) => Play(stage, stage.AnimInfoDefinition);

    public override void ResetPlay() => Play(null, animInfoDefinition);

    /// <summary>Opens a node of the tree over this scene.</summary>
    public static void IntoMotionDetailScene(OsmerAnimRelationDefinition node) => SceneFeatures.Current.Open(new JointRequest(node.AmNo));

    /// <summary>The animation's own record is that of the tree's root.</summary>
    protected override void TakeWords(OsmerAnimInfoDefinition? record) =>
        relationDefinition?.TakeWords(OsmerAnimRelationDefined.GetInstance().GetRelationInfoByAmNo(relationDefinition.AmNo));

    protected override float TimeAt(float progress) => stageDuration * progress;

    protected override float ProgressAt(float time) => time / stageDuration;

    /// <summary>A chosen stage begins on the last moment of the one before, whose name must not flash up at each round.</summary>
    protected override string Describe(float time) => chosenStage is { } stage && Holds(stage, time) ? stage.AmChName : GetStageChName(time) ?? "";

    private static bool Holds(OsmerAnimRelationDefinition stage, float time) => stage.AnimInfoDefinition is { } own && own.StartTime <= time && time <= own.EndTime;

    private void Play(OsmerAnimRelationDefinition? stage, OsmerAnimInfoDefinition? stretch)
    {
        if (stretch is null) return;
        (chosenStage, startTime, endTime) = (stage, stretch.StartTime, stretch.EndTime);
        AnimPlay();
    }
}
