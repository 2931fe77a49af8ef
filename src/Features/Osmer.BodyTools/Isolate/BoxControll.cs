using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Lets isolated parts grow, step by step but all in one frame, until they touch the frame of the room that the panels leave free.</summary>
public sealed class BoxControll : IFrameBox
{
    private const string GrowTimer = "ClickBoxCycle";
    private const string ShrinkTimer = "NarrowBoxCycle";
    private const float EachFrame = 0.001f;
    private const float GrowStep = 0.5f;
    private const float LargestScale = 20;
    private const float ShrinkStep = 0.05f;
    private const float SmallestScale = 0.5f;

    /// <summary>The last step reaches beyond the frame, so that stands back by this share of the room at each side.</summary>
    private const float Margin = 0.08f;

    private AnatomyModelView? ModelView;

    public static BoxControll instance => ViewerContext.Current.Shared<BoxControll>();

    /// <summary>Set before a growth, has its end note how the body stands.</summary>
    public bool isNeedRecord { get; set; }

    /// <summary>A growth is running.</summary>
    public bool isclickBox { get; private set; }

    /// <summary>A shrink is running.</summary>
    public bool isNarrowBox { get; private set; }

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    private static Entity? Root => TouchController.instance.mMoveObject;

    private Entity? Growing => ModelView is { } view ? view.ModelOperatorHandle?.newEntita : Root;

    void IFrameBox.StartTrigger(bool isNeedRecord)
    {
        this.isNeedRecord = isNeedRecord;
        StartTrigger(null);
    }

    /// <param name="mv">The view whose body grows; without one it is the body of the base scene.</param>
    public void StartTrigger(AnatomyModelView? mv)
    {
        ModelView = mv;
        isclickBox = true;
        Timers.registerCycletimeTimer(GrowTimer, EachFrame, ClickBoxCycle);
        QualityManager.SetAppBusy();
    }

    public void ClickBoxCycle()
    {
        // Until the scene runs, its panels aren't there to tell the room. Behind another one, its parts touch nothing.
        if (!isclickBox || ModelView?.Scene.State is OsmerSceneState.Null or OsmerSceneState.Init or OsmerSceneState.Back) return;
        if (Growing is not { IsDestroyed: false } body)
        {
            isNeedRecord = false;
            EndTrigger();
        }
        else
        {
            while (!TouchesFrame(body) && (body.Transform.LocalScale += new Vector3(GrowStep)).X < LargestScale)
            {
            }

            EndTrigger();
            // Its steps are large for a narrow room.
            RoomFit.Of(body.World)?.FitGrown(body.Transform);
        }
    }

    public void EndTrigger()
    {
        Timers.cancelCycletimeTimer(GrowTimer);
        if (isNeedRecord) Record();
        (isclickBox, isNeedRecord, ModelView) = (false, false, null);
    }

    /// <summary>Lets the body of the base scene shrink until it is inside the frame.</summary>
    [Offered]
    public void StartNarrowTrigger()
    {
        isNarrowBox = true;
        Timers.registerCycletimeTimer(ShrinkTimer, EachFrame, NarrowBoxCycle);
        QualityManager.SetAppBusy();
    }

    public void NarrowBoxCycle()
    {
        if (Root is not { IsDestroyed: false } body || (body.Transform.LocalScale -= new Vector3(ShrinkStep)).X <= SmallestScale || !TouchesFrame(body))
            EndNarrowTrigger();
    }

    public void EndNarrowTrigger()
    {
        Timers.cancelCycletimeTimer(ShrinkTimer);
        isNarrowBox = false;
    }

    private static bool TouchesFrame(Entity body)
    {
        if (Camera.Main(body.World) is not { } camera) return true;
        // A small panel in a corner takes height or width, whatever the parts need less.
        var free = UIManager.Ui.Room;
        return TouchesFrame(camera, body, free.AroundMiddle()) && TouchesFrame(camera, body, free.AroundMiddle(keepsHeight: true));
    }

    private static bool TouchesFrame(Camera camera, Entity body, Rect free)
    {
        var room = UIManager.Ui.ToScreen(free);
        var (across, up) = (room.Width * Margin, room.Height * Margin);
        return new ScreenFrame(camera, new Rect(room.X + across, room.Y + up, room.Width - 2 * across, room.Height - 2 * up)).IsTouchedBy(body);
    }

    private void Record()
    {
        if (Growing?.Transform is not { } body) return;
        if (ModelView is not null)
        {
            (ModelView as SubAnatomyModelView)?.SaveDataForBooM();
            EngineLog.Write($"end trigger -----------------{body.LocalScale.X}");
        }
        else if (ModelControll.instance is { } parts)
        {
            (parts.startScale, parts.startFirstPosition) = (body.LocalScale, body.LocalPosition);
            parts.startSecondPosition = TouchController.instance.ModelParent?.LocalPosition ?? Vector3.Zero;
            osmer_log.osmer_write_log(
                $"EndTrigger==startScale=={parts.startScale}====EndTrigger==startFirstPosition=={parts.startFirstPosition}====EndTrigger==startSecondPosition=={parts.startSecondPosition}");
        }
    }
}
