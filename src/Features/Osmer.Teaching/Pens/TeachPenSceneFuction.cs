namespace Osmer.Teaching;

/// <summary>Light pen and line pen for a whole scene; it tells nobody of its strokes, so they can't be undone.</summary>
public sealed class TeachPenSceneFuction : BaseNoUISceneFunction
{
    private readonly ScenePens pens;

    public TeachPenSceneFuction(BaseOsmerScene scene, FunctionID fid, bool defaultEventActive) : base(scene, fid, defaultEventActive) =>
        pens = new ScenePens(IndexNo, defaultEventActive, null);

    public bool HasStrokes => pens.HasStrokes;

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        pens.ReceiveMessage(cmd, para);
    }

    public override void Open()
    {
        base.Open();
        pens.SetInFront(true);
    }

    public override void Close()
    {
        base.Close();
        pens.SetInFront(false);
    }

    public override void Exit()
    {
        base.Exit();
        pens.Reset();
    }

    public override void Reset() => pens.Reset();
}
